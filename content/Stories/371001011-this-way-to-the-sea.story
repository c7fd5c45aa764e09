title   This Way to the Sea

place   beach
noise   waves, goes on
music   bright
enter   Hinori left, joyful
Hinori joyful: Two ice creams! One for you, and one for me! And now I'll explain the way!
You: We are already at the sea.
Hinori determined, other: That's why! Somebody has to know how we got here!
act     Hinori nodding
Hinori joyful: So: first left, because of the dog. Then right, because of the other dog. Then, mm, the lighthouse, mm…
You: (While she explains, she points with my ice cream. It is getting smaller.)
pause   1
Hinori surprised, surprise: Where's yours?
You: …
Hinori sad, blushing, drop: Oh. It was on the way.
pause   1
Hinori joyful, usual, idea: I owe you one! So you'll have to come back with me! I promise I'll get us lost!
