"""The designers' spreadsheets, for the tools that add lines to them."""
import csv
import subprocess
import sys

from needs import ROOT, built

SHEETS = ROOT / "content" / "catalogs" / "sheets"


def bring_in(*kinds, quiet=False):
    """Imports the sheets into the catalogs. A wrong cell ends the program, a skipped one is only reported."""
    done = subprocess.run([built("catalogs"), "import", *kinds], capture_output=True, text=True)
    told = "\n".join(line for line in done.stderr.splitlines() if not line.startswith("NO TAG:"))  # parts of rooms
    if done.returncode:
        sys.exit(told or done.returncode)
    if "warning: " in told and not quiet:
        print(told, file=sys.stderr)


class Spreadsheet:
    """Added lines get the separator and line ends of the program that saved the sheet last."""

    def __init__(self, name):
        self.path = SHEETS / name
        text = self.path.read_bytes().decode("utf-8-sig")
        header = text.splitlines(keepends=True)[0]
        self.separator = max(",;\t", key=header.count)
        self.end = header[len(header.rstrip("\r\n")):]
        self.isEnded = text.endswith(self.end)
        self.lines = list(csv.DictReader(text.splitlines(), delimiter=self.separator))

    def add(self, cells):
        """`cells`: {number of a column: its text}."""
        with open(self.path, "a", encoding="utf-8", newline="") as file:
            if not self.isEnded:
                file.write(self.end)
            csv.writer(file, delimiter=self.separator, lineterminator=self.end).writerow(
                [cells.get(column, "") for column in range(max(cells) + 1)])
        self.isEnded = True
        print(f"{cells[0]} has a line in {self.path.name} now")
