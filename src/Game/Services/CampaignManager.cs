namespace Pelloria.Game;

/// <summary>
/// Knows which advertisement has brought the player to the game. Only the stores of telephones tell that; reports of
/// purchases pass it on.
/// </summary>
public sealed class CampaignManager : Singleton<CampaignManager>
{
    // What the stores say of players who have come by themselves.
    public string CampaignSource { get; private set; } = "Google";

    public string CampaignName { get; private set; } = "Organic";

    /// <param name="referrer">As the store gives it: "utm_source=SA&amp;utm_campaign=SWEETS". Other parts are passed
    /// over.</param>
    public void ReadReferrer(string referrer)
    {
        foreach (var part in referrer.Split('&'))
        {
            if (part.Split('=', 2) is not [var name, var value])
                continue;
            if (name == "utm_source")
                CampaignSource = Uri.UnescapeDataString(value);
            else if (name == "utm_campaign")
                CampaignName = Uri.UnescapeDataString(value);
        }
    }
}
