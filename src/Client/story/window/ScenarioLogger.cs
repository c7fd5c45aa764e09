namespace Tivane;

/// <summary>Records what the message window has shown: for the log that the player can open, and for stepping back.</summary>
public sealed class ScenarioLogger : Component
{
    private readonly ScenarioSnapshots<Log> logs = new(static last => last);

    public enum LogType
    {
        Message = 0,

        /// <summary>
        /// The script has shown or hidden the message window without opening a new page. A step back to this entry hides the window.
        /// </summary>
        Hide = 1,

        /// <summary>The message window has played an animation.</summary>
        Animation = 2,
    }

    /// <summary>All pages that the player has read, oldest first.</summary>
    public Log[] ShowLogs => [.. logs.All.Where(static log => log.LogType == LogType.Message)];

    public void AddLog(Log log)
    {
        log.ScenarioIndex = ScenarioPlayer.Instance.ScenarioPlayIndex;
        logs.Add(log.ScenarioIndex, log);
    }

    /// <summary>Removes the entries of the command with this index and of all later ones. Returns the newest entry left, or null.</summary>
    public Log? BackLog(int index) => logs.Back(index);

    public void OnClearLog() => logs.Clear();

    public sealed class Log
    {
        /// <summary>Index of the script's command that has made this entry.</summary>
        public int ScenarioIndex;

        /// <summary>Key of the page's name plate: see <see cref="ScenarioMessageWindow.NameContext"/>.</summary>
        public string NameKey = "";
        public string CharancterName = "";
        public string Messege = "";

        /// <summary>Cue name of the page's voice, and the id of the idol who speaks.</summary>
        public string VoiceId = "", VoiceChara = "";
        public LogType LogType;

        /// <summary>Name of the animator state that the window has played.</summary>
        public string AnimationType = nameof(ScenarioAnimation.Type.None);
    }
}
