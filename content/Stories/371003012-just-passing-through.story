title   Just Passing Through
guest   The caretaker

place   rooftop
music   cheeky
show    chair left, behind
MoveImage chair, -240, -70, 0
enter   Rui right, gentle, other
You: (Rui has put out a lemonade for me. A seagull is sitting on my chair, drinking it.)
Rui joyful: I told you whose chair it was, boss. You took it for a bluff.
You: How long is he staying?
Rui gentle: Him? He's only passing through. You can see that. No luggage.
The caretaker: That's what he told me, too. Eleven summers ago.
music   ends
mood    Rui surprised, usual
pause   1.5
Rui worried: And you've never asked him when he's leaving?
The caretaker: What for? He might think of it.
pause   2
hide    chair

place   rooftop
look    evening
music   tender
show    chair left, behind
MoveImage chair, -240, -70, 0
enter   Rui right, gentle
You: (The next day there are three chairs. Rui's winter coat is hanging over one of them. It used to live in her suitcase.)
Rui sulking, blushing: It's for the wind, boss. Five to one you're about to ask me something.
pause   1.5
You: (I give the seagull a biscuit, and don't ask. She might think of it.)
