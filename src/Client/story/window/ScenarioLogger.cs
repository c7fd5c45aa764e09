namespace Tivane;

/// <summary>Remembers what the window has shown: for the log, and for a step back.</summary>
public sealed class ScenarioLogger : Component
{
    private readonly ScenarioSnapshots<Log> logs = new(static last => last);

    public enum LogType
    {
        Message = 0,

        /// <summary>The window went away.</summary>
        Hide = 1,

        /// <summary>The window moved.</summary>
        Animation = 2,
    }

    /// <summary>The pages, the oldest first.</summary>
    public Log[] ShowLogs => [.. logs.All.Where(static log => log.LogType == LogType.Message)];

    public void AddLog(Log log)
    {
        log.ScenarioIndex = ScenarioPlayer.Instance.ScenarioPlayIndex;
        logs.Add(log.ScenarioIndex, log);
    }

    /// <summary>Forgets all from a command on, and gives what the window showed before it.</summary>
    public Log? BackLog(int index) => logs.Back(index);

    public void OnClearLog() => logs.Clear();

    public sealed class Log
    {
        public int ScenarioIndex;

        /// <summary>Whose name plate the page has; see <see cref="ScenarioMessageWindow"/>.</summary>
        public string NameKey = "";
        public string CharancterName = "";
        public string Messege = "";

        /// <summary>The cue, and whose voice it is.</summary>
        public string VoiceId = "", VoiceChara = "";
        public LogType LogType;

        /// <summary>The state that the window played.</summary>
        public string AnimationType = nameof(ScenarioAnimation.Type.None);
    }
}
