title   Warmer

place   backstage
music   cheeky
show    note
act     note popping up
You: (My shoes are gone. Somebody has left a note in their place: "Cold!")
place   rooftop
show    note right
You: (One of my socks is hanging on the roof. "Warmer! But windy~")
place   café
show    cake right
act     cake popping up
You: (In the café I'm given a cake that I haven't ordered. The other sock is in it. "HOT! Don't tell Kuko!")
place   park
noise   cat
show    cat
move    cat far right, slowly
You: (By now the whole town knows. The tram driver rings and points left. The cat points right. The cat is right.)

place   hall, night
music   ends
noise   steps
pause   1
You: (It has taken me four hours. My shoes stand in the middle of the stage. The last note is blank.)
noise   thud
enter   Beniko right, surprised, other
Beniko surprised, surprise: You're still LOOKING?
You: There was always another note.
move    Beniko middle
Beniko worried, shaking: But nobody gets past the sock! I've never had to write this one!
You: What do you do when nobody comes?
pause   1
Beniko sad: Collect it all again. Then I say "boo" to myself. It isn't very frightening.
music   tender
move    Beniko closer, slowly
You: (I sit down and put on my shoes. It takes a while. One of the socks still has raisins in it.)
pause   1
move    Beniko back, quickly
You: Boo.
act     Beniko jumping
pause   1
Beniko joyful, usual: Hee hee! Not bad~ And now guess where your umbrella is!
