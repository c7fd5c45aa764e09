title   Left at the Dog

place   street
music   bright
noise   running
enter   Hinori left, running, joyful
Hinori joyful, jumping: Left at the dog, and there's the ice cream! It's easy! …Where's the dog?
You: (There's a lamp post here, and a warm place on the pavement, about as long as a dog.)
Hinori worried, other, drop: But he's always here! He's a CORNER!
You: Dogs walk about, Hinori.
music   ends
mood    Hinori surprised
pause   1.2
Hinori surprised, surprise: They WALK? …That explains my whole life!

place   seaside
look    evening
music   tender
enter   Hinori right, gentle
You: (We find him at six, at the tram stop. He doesn't look at us. He looks at the rails.)
noise   phone rings
You: (Forty people get out, and he doesn't even turn his head. Then an old man does, and the dog is a puppy again.)
Hinori surprised, other: He didn't run after him! He stayed where he'd come back!
pause   2
You: (She stands quite still. It lasts as long as it takes a tram to leave. I've never seen that before.)
music   bright
Hinori joyful, usual, blushing, jumping: New rule! If you ever lose me: left at the dog! I'll be there! I'll WAIT! …I think!
