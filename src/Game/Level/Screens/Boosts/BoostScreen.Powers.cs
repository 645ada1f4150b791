using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The boosts. One that the player has is chosen by a tap; any other is bought by it, and given back by the next.</summary>
public partial class BoostScreen
{
    /// <summary>Boosts are open to those who have got beyond this level.</summary>
    private const int LastLevelWithout = 6;

    private const float TapTime = 0.5f;

    /// <summary>Boosts chosen for the level.</summary>
    public List<PowerDetails> powerDetails { get; } = [];

    /// <summary>Powers won with a row of wins.</summary>
    public List<PowerDetails> trophyPowerDetails { get; } = [];

    public SceneObject? powerContainer;

    /// <summary>Over the boosts: what to do with them, or when they open.</summary>
    public TextView? txtInvitation;

    [Names(NameOf.Sound)]
    public string powerTapSound = "";

    /// <summary>This window's own prices, in the order of the boosts. Those without one cost the usual.</summary>
    public List<int> powerCostValues = [];

    /// <summary>Bought since the window opened, with their prices.</summary>
    public Dictionary<int, int> purchasedPowers = [];

    private static IEnumerable<int> Powers => Power.Boosts.Select(boost => boost.Id);

    protected override void OnCreate()
    {
        foreach (var power in Powers)
        {
            if (ButtonOf(power) is not { } button) continue;
            button.ShowPart("particle_power/boost_tap_tablet", true);
            button.Require("add-button/txt-value").Require<TextView>().Text = PriceOf(power).ToString(CultureInfo.InvariantCulture);
        }
    }

    public static void Bought(BoughtProduct purchase)
    {
        if (purchase.Product.IsBundle && Stage.Current.FindAll<BoostScreen>().Find(one => one.Object.ActiveInTree) is { } open) open.GetPowerData();
    }

    /// <summary>Fills and draws the boosts. Others call it when the player has got some meanwhile.</summary>
    public void GetPowerData()
    {
        OpenBoosts();
        foreach (var power in Powers)
        {
            if (UserProfile.instance.GetPowerDetails(power) is { } owned) Fill(power, owned._powerCount);
            SetPowerData(power);
        }

        if (txtInvitation != null)
        {
            if (Powers.Any(IsOpen)) txtInvitation.setTextWithID("txt_chooseBoosts", false);
            else txtInvitation.setFormattedTextWithID("txtUnlockAt", new TextFormation("###", (LastLevelWithout + 1).ToString(CultureInfo.InvariantCulture)));
        }

        trophyPowerDetails.Clear();
        if (TrophyTournamentManager.Instance.DoesCrownPay) trophyPowerDetails.AddRange(TrophyTournamentManager.Instance.CurrentRewards
            .Select(reward => new PowerDetails((int)reward.Id, 0, false, 0, false, true, reward.Value, false)));
        ShowBoostHelpNo = 5;
        ShowVideoButton();
        if (UserProfile.LastUnlokedLevel == HelpLevel && UserProfile.CurrentLevel == HelpLevel) PlanBoostHelp();
        else PlanVideoHelp();
    }

    public void SetPowerData(int powerNumber)
    {
        var button = ButtonOf(powerNumber);
        if (button is not { ActiveInTree: true }) return;
        var power = RecordOf(powerNumber);
        var isOpen = power is { isLocked: false };
        var isChosen = isOpen && power!.isUsed;
        if (isChosen && isHelpShown) onHideBoostHelp();
        button.ShowPart("img-locked", !isOpen);
        button.ShowPart("img-selected", isChosen);
        button.ShowPart("particle_power", isChosen);
        button.ShowPart("add-button", isOpen && !isChosen && power!.power_count < 1);
        button.ShowPart("count-button", isOpen && !isChosen && power!.power_count > 0);
        if (button.Find("count-button/txt-count") is { } count)
            count.Require<TextView>().Text = (power is null ? UserProfile.instance.GetPowerCount(powerNumber) : power.power_count).ToString(CultureInfo.InvariantCulture);
        var tick = button.Find("checkmark");
        if (tick == null) return;
        tick.SetActive(isChosen);
        if (isChosen) Tween.RestartAll(tick, "enable");
        else tick.LocalScale = Vector3.Zero;
    }

    public void OnPowerClick(int powerNumber)
    {
        if (!InputController.canInput || RecordOf(powerNumber) is not { isLocked: false } power) return;
        InputController.instance.DisableInputForDelay(TapTime);
        if (power.power_count > 0)
        {
            PlayTap(!power.isUsed);
            Choose(power, !power.isUsed);
        }
        else if (power.isFromDirectPurchase)
        {
            PlayTap(false);
            GiveBack(power);
        }
        else
        {
            PlayTap(true);
            Buy(power);
        }
    }

    // ---- Buying. Coins, stock and mark change in one call, so they are on disk together ----

    private void Buy(PowerDetails power)
    {
        var price = PriceOf(power.power_id);
        if (!UserProfile.DeductCurrency(price, enableLoading: true))
        {
            StackManager.instance.OpenShopScreen(ScreenNames.BoostScreen + power.power_id.ToString(CultureInfo.InvariantCulture));
            return;
        }

        power.isFromDirectPurchase = true;
        AddToStock(power.power_id, 1);
        purchasedPowers[power.power_id] = price;
        Choose(power, true);
    }

    /// <summary>Gives all back that was bought since the window opened.</summary>
    protected void GiveBackAll()
    {
        foreach (var power in powerDetails.FindAll(power => power.isFromDirectPurchase)) GiveBack(power);
    }

    private void GiveBack(PowerDetails power)
    {
        power.isFromDirectPurchase = false;
        // No kind of gold: the player has neither won nor bought these coins, and has not spent them after all.
        UserProfile.SetSpentGold(UserProfile.GetSpentGold() - PriceOf(power.power_id), false);
        UserProfile.AddCurrency(PriceOf(power.power_id));
        AddToStock(power.power_id, -1);
        purchasedPowers.Remove(power.power_id);
        Choose(power, false);
    }

    private void Choose(PowerDetails power, bool isChosen)
    {
        power.isUsed = isChosen;
        SetPowerData(power.power_id);
    }

    private static void AddToStock(int power, int count) =>
        UserProfile.instance.SetPowerCount(power, UserProfile.instance.GetPowerCount(power) + count);

    private void PlayTap(bool isChosen)
    {
        if (isChosen) Object.audio_playOneShot(powerTapSound);
        else GameUIController.instance.Object.audio_playOneShot(GameUIController.instance.ButtonTapSound2);
    }

    // ---- What there is ----

    /// <summary>What was chosen last time may stay so, as far as the player still has it.</summary>
    private void KeepSelection()
    {
        if (Settings.GetInt(CarryKey) == 0)
        {
            powerDetails.Clear();
            return;
        }

        foreach (var power in powerDetails.Where(power => UserProfile.instance.GetPowerCount(power.power_id) < 1))
        {
            power.isUsed = power.isFromDirectPurchase = false;
            // One for a clip still waits for its level.
            power.isGetFreePower &= Settings.Has(OwedKey);
        }
    }

    private static void OpenBoosts()
    {
        var isEarly = UserProfile.LastUnlokedLevel <= LastLevelWithout && !GameEditor.withCreator;
        if (GamePlayUI.IsMapSpecial || isEarly || Powers.All(IsOpen)) return;
        foreach (var power in Powers) Settings.SetInt(PowerStatus.Key(power), 1);
    }

    private void Fill(int id, int count)
    {
        var power = RecordOf(id);
        if (power is null) powerDetails.Add(power = new PowerDetails { power_id = id });
        power.power_count = count;
        power.isLocked = !IsOpen(id);
        power.isUsed &= !power.isLocked;
    }

    private PowerDetails? RecordOf(int power) => powerDetails.Find(one => one.power_id == power);

    private int PriceOf(int power)
    {
        var place = Array.FindIndex(Power.Boosts, boost => boost.Id == power);
        return place < powerCostValues.Count ? powerCostValues[place] : Power.Boosts[place].Boost!.Price;
    }

    private static bool IsOpen(int power) => Settings.GetInt(PowerStatus.Key(power)) != 0;

    private SceneObject? ButtonOf(int power) =>
        powerContainer == null ? null : powerContainer.Find(string.Create(CultureInfo.InvariantCulture, $"power-{power}"));

    private void ShowPower(int power, string part, bool isShown)
    {
        if (ButtonOf(power) is not { } button) return;
        if (part.Length == 0) button.SetActive(isShown);
        else button.ShowPart(part, isShown);
    }
}
