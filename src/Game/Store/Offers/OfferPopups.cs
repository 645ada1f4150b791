namespace Pelloria.Game;

/// <summary>Counts how often the window of the personal offer has opened by itself in this session.</summary>
public sealed class OfferPopups
{
    private int count;

    /// <summary>How often the window may open by itself in a session. The makers can change it in the cloud.</summary>
    public int MaxPerSession { get; set; } = 2;

    internal bool IsLimitReached => count >= MaxPerSession;

    internal void CountPopup() => count++;

    internal void StartSession() => count = 0;
}
