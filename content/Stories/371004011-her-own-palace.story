title   Her Own Palace
guest   The guard

place   lit stage
music   tender
enter   Chiyori middle, stage, joyful
Chiyori joyful: Behold the throne room! Observe how it suits me!
The guard: We're closing in five minutes. Please don't touch the… 
pause   1
The guard: I beg your pardon. Your Highness.
mood    Chiyori surprised
Chiyori surprised, surprise: …
You: (She has a perfect tear for such moments. She has practised it. I wait for it.)
Chiyori worried, blushing: He… He called me…
pause   1
Chiyori sad, crying, drop: Not now! That's the wrong one! It's running into my nose!
The guard: Take your time, Your Highness. I'll begin with the other wing.
Chiyori joyful, crying: You may lend me your handkerchief. And forget this. No. You may remember it.
