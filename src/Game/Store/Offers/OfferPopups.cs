namespace Pelloria.Game;

/// <summary>
/// Counts how often the window of the personal offer has opened in this session, after a tap or by itself.
/// </summary>
public sealed class OfferPopups
{
    private int count;

    /// <summary>
    /// After so many openings in a session the window no longer opens by itself. The makers can change this number in
    /// the cloud.
    /// </summary>
    public int MaxPerSession { get; set; } = 2;

    internal bool IsLimitReached => count >= MaxPerSession;

    internal void CountPopup() => count++;

    internal void StartSession() => count = 0;
}
