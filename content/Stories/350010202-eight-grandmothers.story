title   Eight Grandmothers
guest   The hat maker
guest   The barber
guest   The wardrobe
guest   The lighthouse keeper

place   street
music   cheeky
enter   Chiyori middle, determined
You: (Fifty-three days. The hat maker has key number four, and she opens only to people who know how to behave.)
Chiyori joyful: You may bow!
The hat maker: YOU may bow.
pause   1.5
Chiyori sulking, other, anger: One does not bow first!
The hat maker: Neither does one.
look    evening
pause   1.5
You: (Forty minutes later the sun goes down. Neither of them has blinked.)
The hat maker: That crown of yours, child. It is a cake tin.
music   ends
mood    Chiyori surprised, blushing
pause   1.2
Chiyori sad, usual, crying: It is a very good cake tin.
pause   1
music   tender
The hat maker: So was mine.
act     Chiyori bowing
show    key right
You: (They bow. At the same moment, and to this day each of them says that the other was first.)
look    ends

place   street, night
music   night
enter   Rui middle, gentle
The barber: Last hand. My key, number three. And what do you put down?
Rui gentle, other: My place in the troupe.
You: Rui!
Rui joyful, usual: Calm down, boss. It's only the thing I like best.
camera  closer, slowly
You: (From here I can see her cards. They couldn't be better.)
pause   1.5
Rui gentle: I'm out. You win.
music   ends
The barber: Turn them over.
Rui sulking, blushing, shaking: No.
pause   1
The barber: I did that once. For a friend who needed to win. She never noticed. Take the key and go home.
camera  wide
music   cheeky

place   backstage
noise   knock
enter   Beniko middle, worried
You: (The locksmith has key number nine. She has hidden, and for the first time in her life Beniko has to look.)
Beniko worried, other: Not in the safe. Not in the clock. This is awful! How do people bear it?
noise   door opens
The wardrobe: Found! At last! Have the other eight given up?
Beniko surprised, surprise: Since when have you been playing?
The wardrobe: What year is it?
pause   1.5
Beniko sad, crying: I'd have looked for you. I'd have looked every single day.

place   seaside, night
music   night
noise   waves, goes on
weather fireflies
enter   Nemuri left, gentle
You: (The lighthouse keeper has key number six. She is asleep.)
Nemuri gentle, other, sleep: Mm… good evening~
The lighthouse keeper: Mm. You'll be wanting the key.
Nemuri joyful: Mm~
show    key
You: (So is Nemuri. The key changes hands all the same.)
weather ends
noise   ends
music   ends

place   hall, night
enter   Rui far left, gentle
enter   Chiyori left, joyful
enter   Nemuri right, gentle
enter   Beniko far right, sad, other
music   tense
Chiyori determined: Eight doors are open! Eight lines of a song! One only lacks the middle!
Rui worried, other, question: And door two. Who has that key, boss?
show    letter
Beniko worried: The owner. I have… borrowed this from the clerk. It's the order for the diggers. Look at the writing.
mood    Rui surprised
mood    Chiyori surprised
pause   1
Rui surprised: "There is one place in the middle." The same hand.
Nemuri sad: She would like to be stopped~
