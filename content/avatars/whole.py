"""Figures in one piece, for developers' scenes."""
import bodies
import clothes
import hair
import heads
import shoes

PARTS = {"Boy_A_19": lambda: [patch for part in (bodies.PARTS["Male_Body"], heads.PARTS["Male_Head_A"], hair.PARTS["Male_Hair_A"], clothes.PARTS["Male_Hoodie_A"],
                                                 clothes.PARTS["Male_Legs_B"], shoes.PARTS["Feet_B"]) for patch in part()]}
