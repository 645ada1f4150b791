using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Remembers which score of the player the cloud has confirmed last. For a while after that, the list of all players
/// may still show an older one.
/// </summary>
internal sealed class ConfirmedScore
{
    /// <summary>Seconds for which the list may lag behind.</summary>
    private const double ListLag = 60;

    private int score;

    /// <summary>In seconds since the game was started.</summary>
    private double confirmedAt;

    public void Store(int confirmed) => (score, confirmedAt) = (confirmed, Stage.Current.RealTime);

    /// <summary>The cloud has this score already, and only the list does not show it yet.</summary>
    public bool MayBeMissingInList(int current) => score >= current && Stage.Current.RealTime - confirmedAt <= ListLag;
}
