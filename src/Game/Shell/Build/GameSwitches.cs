using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Holds switches for the whole game: whether it uses the cloud, and whether levels explain what is new in them. As a
/// component of the main scene it reads what was chosen for this build.
/// </summary>
public sealed class GameSwitches : Component
{
    /// <summary>Name of the build value for <see cref="IsCloudEnabled"/>.</summary>
    private const string CloudValue = "AWSSync";

    /// <summary>
    /// Off: progress, counts and events neither go to the cloud nor come from it. Some windows still ask it, such as
    /// that for a forgotten password.
    /// </summary>
    public static bool IsCloudEnabled { get; internal set; } = true;

    /// <summary>
    /// On in the whole game. A board that is shown alone, as in tests, has no lessons unless it calls
    /// <see cref="SetLessonsEnabled"/>.
    /// </summary>
    public static bool ShowsLessons { get; private set; }

    protected override void OnCreate()
    {
        IsCloudEnabled = BuildSettings.Instance.GetBool(CloudValue, defaultValue: true);
        TournamentRepeatTimes.Read(BuildSettings.Instance);
        SetLessonsEnabled(areEnabled: true);
    }

    public static void SetLessonsEnabled(bool areEnabled) => ShowsLessons = areEnabled;
}
