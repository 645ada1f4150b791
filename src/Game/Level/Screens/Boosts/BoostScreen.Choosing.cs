using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the player choose boosts. A tap chooses one that the player has, or takes the choice back. If the player has
/// none of them, the tap buys one, and the next tap gives it back.
/// </summary>
public partial class BoostScreen
{
    private const float TapTime = 0.5f;

    /// <summary>
    /// All boosts of the window, chosen or not. The level gets these objects, and notes on them what it has placed.
    /// </summary>
    public List<PowerChoice> OfferedBoosts { get; } = [];

    [Names(NameOf.Sound)]
    public string PowerTapSound = "";

    public void OnPowerClick(int id)
    {
        if (!InputController.IsInputEnabled || ChoiceOf(id) is not { IsLocked: false } boost)
            return;
        InputController.Instance.DisableInputFor(TapTime);
        if (boost.Count > 0)
            ChooseOrUnchoose(boost);
        else
            BuyOrGiveBack(boost);
    }

    private void ChooseOrUnchoose(PowerChoice boost)
    {
        PlayTap(isTakenBack: boost.IsChosen);
        if (boost.IsChosen)
        {
            boost.Unchoose();
        }
        else
        {
            boost.Choose();
            HideBoostHelp();
        }

        ShowBoostButton(boost.PowerId);
    }

    private void BuyOrGiveBack(PowerChoice boost)
    {
        PlayTap(isTakenBack: boost.IsBoughtAhead);
        if (boost.IsBoughtAhead)
            GiveBack(boost);
        else
            Buy(boost);
    }

    private void PlayTap(bool isTakenBack)
    {
        if (isTakenBack)
            GameUIController.Instance.Object.PlaySound(GameUIController.Instance.RoundButtonSound);
        else
            Object.PlaySound(PowerTapSound);
    }

    // ---- What the player has ----

    /// <summary>
    /// Called when the window opens. A boost that was chosen for the level before stays chosen if the player still has
    /// one of it. Without <see cref="CarryKey"/> nothing stays chosen.
    /// </summary>
    private void ForgetOldChoices()
    {
        if (Settings.GetInt(CarryKey) == 0)
        {
            OfferedBoosts.Clear();
            return;
        }

        var usedUp = OfferedBoosts.FindAll(boost => OwnedPowers.CountOf(boost.PowerId) < 1);
        foreach (var boost in usedUp)
        {
            boost.ClearMarks();
            // While a boost for a clip is owed, no level has begun with it yet.
            if (!Settings.Has(OwedKey))
                boost.ForgetFree();
        }
    }

    /// <summary>Counts how many of a boost the player has.</summary>
    private void CountBoost(int id)
    {
        if (OwnedPowers.Find(id) is not { } owned)
            return;
        var boost = ChoiceOf(id);
        if (boost is null)
        {
            boost = new PowerChoice(id);
            OfferedBoosts.Add(boost);
        }

        boost.SetStock(owned.Count, isLocked: !IsUnlocked(id));
    }

    /// <summary>What the player has done with a boost. Null if this window doesn't know the boost.</summary>
    private PowerChoice? ChoiceOf(int id) => OfferedBoosts.Find(boost => boost.PowerId == id);
}
