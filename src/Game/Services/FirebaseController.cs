using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Holds the values that can be tuned from outside, and the hosted services around them.</summary>
public sealed class FirebaseController : Singleton<FirebaseController>
{
    public RemoteConfig remoteConfig = null!;

    /// <summary>What a crash report would say last.</summary>
    public string LastCrashLog { get; private set; } = "";

    protected override void OnCreate()
    {
        base.OnCreate();
        remoteConfig = Object.GetOrAdd<RemoteConfig>();
    }

    /// <summary>A line for the report of a crash.</summary>
    public void LogCrashlyticsLogs(string logMessage)
    {
        LastCrashLog = logMessage;
        Online.Measure.Crumb(logMessage);
    }

    public void SetCustomKey(string key, string value) => Online.Measure.Key(key, value);
}
