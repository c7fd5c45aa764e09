title   The Shortcut
guest   A fisherman

music   bright
place   seaside
enter   Hinori left, everyday
enter   Rui right

Hinori joyful: The sea! Look, Rui, it's even bigger than the stage!
Rui: Fifty stones say you forgot the map.
Hinori determined: A map is for people who don't know where they're going.
You: (It is quarter past nine. The key to the hall is in my pocket.)

place   sports field
A fisherman: The old theatre? You walked past it. Twice.
window  shakes
Rui: Pay up.
