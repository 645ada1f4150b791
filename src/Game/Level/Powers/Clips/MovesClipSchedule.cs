namespace Pelloria.Game;

/// <summary>
/// Says when a level offers an advertising clip for more moves, and how many it brings. One clip can be watched in each
/// level.
/// </summary>
internal sealed class MovesClipSchedule
{
    private readonly List<(int MovesLeft, int Gain)> offers = [];

    private bool isClaimed;

    /// <summary>A level begins. The server may have changed its offers since the last one.</summary>
    /// <param name="list">"10-5,5-2": with 10 moves left a clip brings 5 more, and with 5 left it brings 2.</param>
    public void Load(string list)
    {
        isClaimed = false;
        offers.Clear();
        foreach (var offer in list.Split(','))
        {
            var parts = offer.Split('-');
            if (parts.Length >= 2)
                offers.Add((parts[0].ToIntOrDefault(0), parts[1].ToIntOrDefault(0)));
        }
    }

    /// <summary>The player has watched the clip.</summary>
    public void MarkClaimed() => isClaimed = true;

    /// <summary>How many moves a clip brings when so many are left; null if none is offered then.</summary>
    public int? GainAt(int movesLeft)
    {
        if (isClaimed)
            return null;
        foreach (var offer in offers)
            if (offer.MovesLeft == movesLeft)
                return offer.Gain;
        return null;
    }
}
