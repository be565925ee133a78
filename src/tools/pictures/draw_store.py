"""The store: signs for the surfaces that patterns are made for, if no other picture shows them."""
from palette import *
from picture import picture
from shapes import *


@picture('Surface_Floor', 'store')
def floor(p):
    p.solid(corners([(64, 20, 5), (122, 56, 7), (64, 100, 5), (6, 56, 7)]), WOOD, 9)
    for a, b in (((25, 43), (83, 79)), ((44, 32), (102, 67)), ((60, 65), (45, 56)), ((62, 43), (76, 34)), ((98, 55), (84, 64))):
        p.stroke(line(a, b), shade(WOOD), 4)
