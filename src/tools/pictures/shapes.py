"""Outlines as SVG path data. Everything is rounded: nothing in this world has a sharp corner."""
from math import cos, hypot, pi, sin


def n(value):
    return f'{value:.1f}'.rstrip('0').rstrip('.').replace('-0', '-0') if value else '0'


def at(*values):
    return ' '.join(n(v) for v in values)


def box(x, y, w, h, r=10):
    r = min(r, w / 2, h / 2)
    return (f'M{at(x + r, y)}h{n(w - 2 * r)}a{at(r, r)} 0 0 1 {at(r, r)}v{n(h - 2 * r)}'
            f'a{at(r, r)} 0 0 1 {at(-r, r)}h{n(2 * r - w)}a{at(r, r)} 0 0 1 {at(-r, -r)}'
            f'v{n(2 * r - h)}a{at(r, r)} 0 0 1 {at(r, -r)}z')


def oval(x, y, rx, ry=None):
    ry = ry or rx
    return f'M{at(x - rx, y)}a{at(rx, ry)} 0 1 1 {at(2 * rx, 0)}a{at(rx, ry)} 0 1 1 {at(-2 * rx, 0)}z'


def ring(x, y, outer, inner):
    """A disc with a hole."""
    return oval(x, y, outer) + f'M{at(x - inner, y)}a{at(inner, inner)} 0 1 0 {at(2 * inner, 0)}' \
                               f'a{at(inner, inner)} 0 1 0 {at(-2 * inner, 0)}z'


def corners(points, radius=8):
    """A polygon with rounded corners; a point may bring a radius of its own as third value."""
    path, count = '', len(points)
    for i, point in enumerate(points):
        (ax, ay), (bx, by), (cx, cy) = points[i - 1][:2], point[:2], points[(i + 1) % count][:2]
        r = point[2] if len(point) > 2 else radius
        before, after = hypot(ax - bx, ay - by) or 1, hypot(cx - bx, cy - by) or 1
        p, q = min(r, before / 2) / before, min(r, after / 2) / after
        start = (bx + (ax - bx) * p, by + (ay - by) * p)
        end = (bx + (cx - bx) * q, by + (cy - by) * q)
        path += f'{"L" if path else "M"}{at(*start)}Q{at(bx, by, *end)}'
    return path + 'z'


def smooth(points, closed=True, tension=1.0):
    """A soft curve through all points."""
    count = len(points)
    path = f'M{at(*points[0])}'
    for i in range(count if closed else count - 1):
        def point(k):
            return points[k % count] if closed else points[max(0, min(count - 1, k))]
        a, b, c, d = point(i - 1), point(i), point(i + 1), point(i + 2)
        t = tension / 6
        path += 'C' + at(b[0] + (c[0] - a[0]) * t, b[1] + (c[1] - a[1]) * t,
                         c[0] - (d[0] - b[0]) * t, c[1] - (d[1] - b[1]) * t, *c)
    return path + ('z' if closed else '')


def round_about(x, y, radii, start=-90):
    """Points around a centre, one for each radius."""
    return [(x + r * cos((start + 360 * i / len(radii)) * pi / 180),
             y + r * sin((start + 360 * i / len(radii)) * pi / 180)) for i, r in enumerate(radii)]


def star(x, y, r, points=5, inner=0.52, radius=None, start=-90):
    return corners(round_about(x, y, [r, r * inner] * points, start), radius or r * 0.2)


def flower(x, y, r, petals=5, inner=0.62, start=-90):
    return smooth(round_about(x, y, [r, r * inner] * petals, start), tension=1.25)


def blossom(x, y, r, turn=0):
    """Five round petals."""
    return ''.join(oval(a, b, r * 0.44) for a, b in round_about(x, y, [r * 0.58] * 5, turn - 90)) + oval(x, y, r * 0.4)


def heart(x, y, r):
    """A heart: (x, y) is the middle of its body, r half its width."""
    k = r / 50
    return (f'M{at(x, y + 46 * k)}C{at(x - 10 * k, y + 46 * k, x - 50 * k, y + 14 * k, x - 50 * k, y - 14 * k)}'
            f'C{at(x - 50 * k, y - 34 * k, x - 36 * k, y - 44 * k, x - 24 * k, y - 44 * k)}'
            f'C{at(x - 13 * k, y - 44 * k, x - 4 * k, y - 38 * k, x, y - 28 * k)}'
            f'C{at(x + 4 * k, y - 38 * k, x + 13 * k, y - 44 * k, x + 24 * k, y - 44 * k)}'
            f'C{at(x + 36 * k, y - 44 * k, x + 50 * k, y - 34 * k, x + 50 * k, y - 14 * k)}'
            f'C{at(x + 50 * k, y + 14 * k, x + 10 * k, y + 46 * k, x, y + 46 * k)}z')


def drop(x, y, r, height=1.5):
    """A drop standing on its round end."""
    top = y - r * height
    return (f'M{at(x, top)}C{at(x + r * 0.25, top + r * 0.45, x + r, y - r * 0.55, x + r, y)}'
            f'a{at(r, r)} 0 1 1 {at(-2 * r, 0)}C{at(x - r, y - r * 0.55, x - r * 0.25, top + r * 0.45, x, top)}z')


def leaf(x, y, length, width, angle=0):
    """A leaf whose stem is at x, y."""
    c, s = cos(angle * pi / 180), sin(angle * pi / 180)

    def p(u, v):
        return at(x + u * c - v * s, y + u * s + v * c)
    return (f'M{p(0, 0)}C{p(length * 0.2, -width * 0.75)} {p(length * 0.75, -width * 0.7)} {p(length, 0)}'
            f'C{p(length * 0.75, width * 0.7)} {p(length * 0.2, width * 0.75)} {p(0, 0)}z')


def cloud(x, y, w):
    k = w / 100
    return (f'M{at(x - 34 * k, y + 22 * k)}a{at(19 * k, 19 * k)} 0 0 1 {at(2 * k, -38 * k)}'
            f'a{at(27 * k, 27 * k)} 0 0 1 {at(50 * k, -6 * k)}a{at(22 * k, 22 * k)} 0 0 1 {at(16 * k, 44 * k)}z')


def gear(x, y, r, teeth=8, depth=0.24, radius=4):
    points = []
    for i in range(teeth):
        for turn, reach in ((-0.30, 1 - depth), (-0.20, 1), (0.20, 1), (0.30, 1 - depth)):
            a = (i + turn) * 2 * pi / teeth - pi / 2
            points.append((x + r * reach * cos(a), y + r * reach * sin(a)))
    return corners(points, radius)


def arc(x, y, r, start, end):
    """An open arc, clockwise, for strokes."""
    a, b = start * pi / 180, end * pi / 180
    return (f'M{at(x + r * cos(a), y + r * sin(a))}A{at(r, r)} 0 {int(end - start > 180)} 1 '
            f'{at(x + r * cos(b), y + r * sin(b))}')


def line(*points):
    return 'M' + 'L'.join(at(*p) for p in points)
