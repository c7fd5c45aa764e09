title   A Rhyme for Button
guest   The window

place   club room
music   cheeky
enter   Nemuri left, joyful
You: (Yesterday evening, on our way home, we sat down on the quay wall. At nine we found it: a rhyme for "button".)
Nemuri joyful: Mm… it was so beautiful… you sang it to a seagull~
You: And how did it go?
pause   1.5
Nemuri worried, drop: I thought you wrote it down~
show    note right
You: "We must never forget this!" (That's all it says. I have underlined it twice.)
hide    note
pause   1
Nemuri gentle, other: Mutton~
You: It wasn't mutton.
Nemuri sad: It's always like this… and now it happens to you, too~

place   seaside
enter   Nemuri right, gentle
You: (We go back to the quay wall. I ask the seagull. It has forgotten it, too.)
Nemuri worried, other: I looked up, and there it was… but now it's so bright… I can't see what I saw~
music   ends
You: (I take off my coat, and hold it up between us and the town.)
place   seaside, night, through black
Background 0, 0, 0
show    lantern middle
ZoomImage lantern, 9, 9
You: (Now the sky is dark. There is only one small light, where a button is missing.)
pause   2
music   night
Nemuri: Carry me home, you silver button…
pause   1.5
Nemuri: All of the lights are out… but one~
pause   1.5
place   seaside, through white
enter   Nemuri right, joyful
Nemuri joyful, note: It rhymes~
You: (She isn't looking at me. She is looking up at the town. It's noon, and in one of the windows a lamp is on.)
music   ends
pause   1.5
Nemuri surprised, surprise: Oh… supper~

place   street
music   tender
enter   Nemuri middle, gentle
You: (Nemuri doesn't hurry. But on the way up there are eleven benches, and she hasn't sat down on one of them.)
The window: Mm… you're early~
Nemuri joyful, crying: Mm… you can turn it off, Papa~
noise   switch
pause   1.5
You: (He is wearing a coat over his pyjamas, with silver buttons. The second one is missing. So is mine.)
pause   1
The window: Mm… you too~
