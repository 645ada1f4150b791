namespace Pelloria.Game;

/// <summary>
/// While a box is still shut, the map's header does not count what has just been paid: that would give away what is in
/// the box.
/// </summary>
internal static class HiddenRewards
{
    /// <summary>The header asks this.</summary>
    public static bool AreHidden { get; private set; }

    /// <summary>A box is about to be paid while it is still shut.</summary>
    public static void Hide() => AreHidden = true;

    /// <summary>The player has seen what was in the box, and the header counts it from now on.</summary>
    public static void Show()
    {
        if (!AreHidden)
            return;
        AreHidden = false;
        Wallet.ShowBalance();
        InfiniteLifeTimer.RestartOnMap();
        if (LifeController.Instance != null)
            LifeController.Instance.NotifyLifeCount();
    }
}
