title   Warmer

place   backstage
music   cheeky
You: (My shoes are gone. In their place lies a note: "Cold.")
show    letter
noise   paper
hide    letter
place   rooftop
You: (On the roof hangs a sock. "Warmer, but windy!")
place   café
You: (In the café I get a cake that I haven't ordered. In it is the other sock. "Now you're hot! Don't tell Kuko.")
place   park
music   cheeky
You: (The whole town knows. The tram driver honks. The baker says "left", and winks. I have been looking for four hours.)
music   ends
place   hall, night
pause   1
You: (The last note lies on the stage, beside my shoes. "You came.")
noise   steps
enter   Beniko middle, worried, other
Beniko worried: I had not planned any further.
You: You thought that I'd give up?
Beniko sad: People do! At the second note, mostly. Then I collect everything again and say "boo" to myself.
pause   1
Beniko surprised, question: Why didn't you?
You: It said "warmer".
music   tender
pause   1
Beniko joyful, usual, blushing, heart: Hee hee… Your shoelaces are tied together.
