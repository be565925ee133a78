#!/usr/bin/env python3
"""Writes content/pictures from the drawings in this folder. Arguments: parts of keys to write only those."""
import importlib
import sys
from pathlib import Path

from picture import PICTURES

HERE = Path(__file__).parent
PICTURE_FOLDER = HERE.parents[2] / 'content' / 'pictures'

for module in sorted(HERE.glob('draw_*.py')):
    importlib.import_module(module.stem)

for key, (group, make) in sorted(PICTURES.items()):
    if len(sys.argv) > 1 and not any(part in key for part in sys.argv[1:]):
        continue
    path = PICTURE_FOLDER / group / f'{key}.svg'
    path.parent.mkdir(parents=True, exist_ok=True)
    text = make()
    if not path.exists() or path.read_text() != text:
        path.write_text(text)
