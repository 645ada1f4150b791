using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reports how the game is played. Reports wait until the player has agreed to them, and then stay on this machine.
/// After a refusal they are dropped. Each subject has its own file with the events that it reports, such as
/// <see cref="LevelAnalytics"/>.
/// </summary>
public sealed class Analytics : RemoteService<Analytics>
{
    /// <summary>Settings key: 1 once the installation was reported.</summary>
    private const string InstallationKey = "Analytics_AttemptEvent_Logged";

    /// <summary>Reports an event, often with values such as the level in which it has happened.</summary>
    internal void Send(string name, params (string Name, object Value)[] values)
    {
        var texts = values.Select(one => FormattableString.Invariant($"{one.Name}={one.Value}"));
        RecordCall(string.Join(' ', [name, .. texts]));
        GameTelemetry.LogEvent(name, values);
    }

    public void LogScreen(string name) => Send($"Screen {name}");

    /// <summary>Reports an event that has no values.</summary>
    public void LogEvent(string name) => Send(name);

    /// <summary>Reports a new installation, once. The makers' reports know it by this name.</summary>
    public void LogInstallation()
    {
        if (TryMarkReported(InstallationKey))
            Send("a0_ads_attempt_build");
    }

    /// <summary>Reports a fact about the player, which replaces the one before of that name.</summary>
    /// <param name="name">Such as <see cref="UserProperty.CurrentLevel"/>.</param>
    public void SetUserProperty(string name, string value) => Send("user_property", (name, value));

    /// <summary>Marks an event as reported.</summary>
    /// <param name="key">Settings key: 1 once it was.</param>
    /// <returns>False if it was marked before.</returns>
    internal static bool TryMarkReported(string key)
    {
        if (Settings.GetInt(key) != 0)
            return false;
        Settings.SetInt(key, 1);
        return true;
    }
}
