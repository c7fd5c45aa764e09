title   Eight Grandmothers
guest   The hat maker
guest   The barber
guest   The wardrobe
guest   The lighthouse keeper

place   street
music   cheeky
enter   Chiyori middle, determined
You: (Fifty-three days left. The hat maker has key number four, and only opens to people with manners.)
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
Chiyori sad, usual, crying: It's… It's a very good cake tin.
pause   1
music   tender
The hat maker: So was mine.
act     Chiyori bowing
show    key right
You: (They bow at exactly the same moment. To this day each of them says the other one was first.)
hide    key
music   cheeky
mood    Chiyori joyful
The hat maker: And this hat is for the barber. She ordered it forty years ago. One does not speak to her.
look    ends

place   street, night
music   night
enter   Rui middle, gentle
You: (The barber has key number three. She says that the hat doesn't fit, keeps it on, and deals the cards.)
The barber: Last hand. I'm putting in my key. And you?
Rui gentle, other: If I lose, I come back every Thursday.
camera  closer, slowly
You: (From here I can see Rui's cards. They couldn't be better.)
pause   1.5
Rui gentle: I'm out. See you on Thursday.
music   ends
mood    Rui sulking, blushing
pause   1.5
The barber: I did that once, for a friend who needed to win. She never noticed. Here. Take the key.
pause   1
mood    Rui joyful
camera  wide
music   cheeky
The barber: And bring biscuits. And tell the locksmith that it's still her turn.

place   backstage
noise   knock
enter   Beniko middle, worried
You: (The locksmith has key number nine. Her address on the list is "hiding". So Beniko, of all people, has to look.)
Beniko worried, other: Not behind the safe. Not in the clock. This is awful! How do people bear it?
noise   door opens
The wardrobe: Found! At last! I even left the door ajar! Have the other eight given up?
Beniko surprised, surprise: How long have you been in there? My record is three days!
The wardrobe: What year is it?
pause   1.5
Beniko sad, crying: I'd have looked for you. I'd have looked every single day.
pause   1
You: The barber says that it's still your turn.
mood    Beniko joyful, crying
music   cheeky
show    key right
The wardrobe: She's still holding her cards? Oh dear. And I was to wake the lighthouse keeper at seven!

place   seaside, night
music   night
noise   waves, goes on
weather fireflies
enter   Nemuri left, gentle
You: (The lighthouse keeper has key number six. She is asleep. It's long past seven.)
Nemuri gentle, other, sleep: Mm… good evening~
The lighthouse keeper: Mm. You'll be wanting the key.
mood    Nemuri joyful, usual
show    key
You: (Nemuri is asleep as well. The key changes hands all the same.)
hide    key
pause   1
The lighthouse keeper: Mm… leave the light on. Sayo isn't home yet.
pause   1
weather ends
noise   ends
music   ends

place   hall, night
enter   Rui far left, gentle
enter   Chiyori near left, joyful
enter   Nemuri near right, gentle
enter   Beniko far right, joyful
music   cheeky
You: (The swimming teacher wanted a race, and the librarian her book. We've got eight doors, and eight lines of a song.)
Rui gentle, other, question: Door two, then. Who's sitting on that key, boss?
music   tense
Beniko worried, other: Whoever owns the house! Here's her order for the diggers! It was hiding in the clerk's bag!
show    note
Rui surprised, surprise: I know that hand, boss. I've got a letter in it. So have all nine of us.
mood    Chiyori surprised
pause   1
You: (It's signed Sayo Shiomi.)
hide    note
Chiyori worried, question: The one who was cut out? She bids one come and sing, and then she has the house torn down?
pause   1
Nemuri gentle, other: Mm… when I want somebody to stay, I say good night very loudly~
