"""numbers.py WORLD NAME=NUMBER ...: gives every player of that world these numbers."""
import re
import sqlite3
import sys

world = sqlite3.connect(sys.argv[1])
players = world.execute("SELECT id, content FROM records WHERE kind = 'player'").fetchall()
for player, content in players:
    for name, number in (each.split("=") for each in sys.argv[2:]):
        # A number is stored as its key, the type code of an integer, and four bytes.
        key = name.encode() + b"\x04"
        if key not in content:
            sys.exit(f"no number {name}")
        value = int(number).to_bytes(4, "big")
        content = re.sub(re.escape(key) + b"....", lambda _: key + value, content, flags=re.S)
    world.execute("UPDATE records SET content = ?, sum = NULL WHERE kind = 'player' AND id = ?", (content, player))
world.commit()
