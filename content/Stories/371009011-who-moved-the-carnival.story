title   Who Moved the Carnival?

place   street
music   cheeky
enter   Beniko middle, surprised
You: (Yesterday there was a carnival here. Today there is a street.)
You: Beniko.
Beniko surprised, shaking: It wasn't me!
You: The roundabout as well?
Beniko sulking, other, anger: I'd never manage a roundabout! I've measured it!
pause   1
Beniko sad: Nobody ever believes me when it wasn't me.
You: I believe you.
music   ends
pause   1.5
Beniko surprised, usual, blushing: Really? Just like that? Without looking into my bag?
You: (I don't look into her bag. At the next corner stands the whole carnival. It has moved by one street. A drain.)
music   bright
Beniko joyful, laughing, heart: Hee hee! Then you can look now! There's candyfloss in it! For you!
