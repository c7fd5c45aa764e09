title   This Way to the Sea

place   beach
noise   waves, goes on
music   bright
enter   Hinori left, joyful
show    ice cream right
act     ice cream popping up
Hinori joyful: Two ice creams! I've finished mine! This one's yours! And now I'll explain the way!
You: We're already at the sea.
Hinori determined, other: Exactly! And nobody knows how! Somebody has to remember it!
act     Hinori nodding
ZoomImage ice cream, 76, 76, 500, easeInOutQuad
Hinori joyful: So! Left at the dog, mm! Right at the other dog! Mm, pistachio!
ZoomImage ice cream, 48, 48, 500, easeInOutQuad
Hinori determined, usual: Then the lighthouse, mm, no, that was the man in the striped shirt, mm…
ZoomImage ice cream, 22, 22, 500, easeInOutQuad
You: (She points with my ice cream. With every corner there is less of it.)
hide    ice cream
pause   1
Hinori surprised, surprise: Where's yours?
pause   1.5
Hinori worried, other, blushing, drop: Oh no. I've explained it all up.
pause   1
Hinori joyful, usual, jumping, idea: We'll go and get another one! I know exactly where! Left at the dog!
