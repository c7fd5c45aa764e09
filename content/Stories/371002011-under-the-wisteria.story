title   Under the Wisteria

place   park
weather petals
music   tender
enter   Orine middle, gentle
Orine gentle: Today I should like to ask you for something difficult. Please say nothing at all.
You: …
pause   2
Orine joyful, other: Four seconds. So long does a petal take from the third branch.
You: …
Orine gentle: Most people can't do it. They think that silence is a thing one has to fill.
pause   1.5
You: (A petal lands on her shoulder. I could tell her. I don't.)
Orine surprised, blushing: I heard that.
pause   2
Orine gentle, heart: Thank you. That was a very good conversation.
