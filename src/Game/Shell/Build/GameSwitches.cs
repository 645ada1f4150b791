using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Says whether the game uses the cloud, and whether levels explain what is new in them. This component of the main
/// scene sets both when it is created.
/// </summary>
public sealed class GameSwitches : Component
{
    /// <summary>Off: no request is made to the cloud. Each build chooses that.</summary>
    public static bool IsCloudEnabled { get; internal set; } = true;

    /// <summary>
    /// On in the whole game. A board that is shown alone, as in tests, has no lessons unless it calls
    /// <see cref="OfferLessons"/>.
    /// </summary>
    public static bool ShowsLessons { get; private set; }

    protected override void OnCreate()
    {
        IsCloudEnabled = KeyManager.Instance.GetBool("AWSSync", defaultValue: true);
        TournamentRepeatTimes.Read(KeyManager.Instance);
        OfferLessons(areOffered: true);
    }

    public static void OfferLessons(bool areOffered) => ShowsLessons = areOffered;
}
