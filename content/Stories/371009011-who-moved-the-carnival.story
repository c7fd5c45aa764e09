title   Who Moved the Carnival?

place   street
look    evening
music   cheeky
enter   Beniko middle, surprised
You: (Yesterday there was a carnival here. Today there is a street.)
You: Beniko.
Beniko surprised, shaking: It wasn't me!
You: The big wheel as well?
Beniko sulking, other, anger: I'd never get the big wheel into my wardrobe! I've measured it!
pause   1
Beniko sad: Nobody ever believes me when it wasn't me.
You: I do.
music   ends
pause   1.5
Beniko surprised, usual, blushing: What, just like that? Don't you want to look in my bag?
You: No.
noise   running

place   carnival, through white
music   bright
enter   Beniko left, joyful
You: (It's round the corner. "Burst pipe," says the man at the till. "We've moved one street down.")
Beniko joyful, jumping: Hee hee! I TOLD you! It wasn't me, it wasn't me~
show    ice cream right
act     ice cream popping up
Beniko joyful, other: NOW look in my bag! I've hidden one for you! In case you believed me!
