guest   The harbour master
pair    Rui Chiyori Beniko

place   seaside, night
music   cheeky
noise   waves, goes on
look    dream
enter   First left
enter   Second right
The harbour master: That fish crate is your stage, and the fog is your audience. My foghorn is broken.
Rui gentle: Sold out, then. I can't see a single free seat.
Chiyori determined: The fog may remain standing!
Beniko joyful, laughing: Where is everybody hiding? Oh, I LIKE it here~
The harbour master: One boat is still out. She needs something loud to steer by, until she's home.
Chiyori joyful, other: One's voice reaches the horizon! There have been complaints!
Rui gentle, other: Ten to one she's in by midnight. I'll put my voice on it.
Beniko joyful, other: Easy! It's hide and seek! Only this time I'm the one who shouts "Here"!
Rui, with Chiyori: After you, princess. You're louder than me. For once that's a compliment.
Chiyori surprised, with Beniko: This is no microphone! This is a mackerel!
Beniko, with Chiyori: It always was~
Rui sulking, with Beniko: If you vanish now, I'll have to sing the high notes. Nobody wants that.
music   ends
mood    First determined
mood    Second determined
pause   1
You: (They sing every song they know, and then they sing them all again. Nobody claps.)
camera  closer, slowly
pause   2
noise   phone rings
You: (At ten to twelve the fog joins in. It doesn't know the second verse, and it's coming closer.)
camera  wide
look    ends
music   tender
mood    First surprised
mood    Second surprised
The harbour master: That's my brother! He never could hold a tune. Tonight he held on to one.
Rui joyful, usual: And I've lost my voice. Best bet of the year.
Chiyori joyful, crying: He bowed! With the whole boat!
Beniko joyful, usual, heart: He FOUND us! Hee hee… Out again! Count to a hundred!
