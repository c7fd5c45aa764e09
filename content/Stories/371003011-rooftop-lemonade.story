title   Rooftop Lemonade

place   street
music   cheeky
show    note
act     note floating
You: (A paper plane hits me on the forehead. "A lift's broken, boss. Twelve floors. Ten to one you give up.")
hide    note
noise   steps

place   rooftop
noise   steps
pause   1.5
enter   Rui right, running, joyful
Rui joyful, jumping: Well, look at that. Eleven minutes. There go my raisins, boss.
show    chair left, behind
MoveImage chair, -240, -70, 0
You: (I can't speak yet. There's a second chair by the tomatoes, with a lemonade on it, and the ice hasn't melted.)
You: You bet… against… me.
Rui sulking, other, blushing: So I did.
You: And who is the chair for?
pause   1.5
Rui gentle: The seagull.
hide    chair
noise   phone buzzes
music   ends
You: (Behind me it goes "ping". The lift opens. The caretaker steps out, nods to us, and waters his tomatoes.)
pause   1.5
mood    Rui worried, usual
pause   1
music   cheeky
Rui joyful, laughing: I said A lift was broken. I never said whose!
