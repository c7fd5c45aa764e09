title   No Clouds Today

place   beach
Background 0, 135, 135, 0, linear, 50, 38
noise   waves, goes on
music   bright
enter   Nemuri middle, worried
You: (There isn't a cloud in the sky. Everybody is happy but Nemuri. She has been awake for six hours.)
Nemuri surprised, other: So this is noon… is it always so loud~
pause   1
Nemuri worried: I lent you my good cloud… just for a day… did you put it back~
music   ends
mood    Nemuri sad
pause   1.5
You: (I look up. I look into my bag. She is quite serious, and I did borrow it.)
You: Wait here.
noise   running
pause   1
show    tea left
act     tea floating
You: (It's the steamiest tea they have at the kiosk. I hold it up into the empty sky, and keep very still.)
pause   1
music   tender
Nemuri surprised, usual, surprise: Oh… it's brand new~
Nemuri gentle, sleep: It can't snore yet… I'll show it how…
hide    tea
pause   1.5
look    evening
You: (I hold it up until my arm is asleep, too. By then the tea has been cold for hours.)
Nemuri joyful, other: Mm… you can let go… it's been flying by itself since three~
camera  wide, slowly
pause   3
You: (There is a cloud over the sea. It has a handle.)
