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

    /// <summary>All boosts of the window, chosen or not.</summary>
    public List<PowerChoice> OfferedBoosts { get; } = [];

    /// <summary>What the crown for a row of wins brings into the level.</summary>
    private List<RewardItem> crownPowers = [];

    public SceneObject? PowerContainer;

    /// <summary>Over the boosts: what to do with them, or when they open.</summary>
    public TextView? InvitationText;

    [Names(NameOf.Sound)]
    public string PowerTapSound = "";

    /// <summary>This window's own prices, in the order of the boosts. Those without one cost the usual.</summary>
    public List<int> Prices = [];

    /// <summary>Bought since the window opened, with their prices.</summary>
    private readonly Dictionary<int, int> purchasedPowers = [];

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
        if (purchase.Product.IsBundle && Stage.Current.FindAll<BoostScreen>().Find(one => one.Object.ActiveInTree) is { } open) open.ShowBoosts();
    }

    /// <summary>Fills and draws the boosts. Others call it when the player has got some meanwhile.</summary>
    public void ShowBoosts()
    {
        OpenBoosts();
        foreach (var power in Powers)
        {
            if (UserProfile.Instance.FindPower(power) is { } owned) Fill(power, owned.Count);
            ShowBoost(power);
        }

        if (InvitationText != null)
        {
            if (Powers.Any(IsOpen)) InvitationText.SetTextById("txt_chooseBoosts");
            else InvitationText.SetFormattedTextById("txtUnlockAt", new TextPlaceholder("###", (LastLevelWithout + 1).ToString(CultureInfo.InvariantCulture)));
        }

        crownPowers = TrophyTournamentManager.Instance.DoesCrownPay ? TrophyTournamentManager.Instance.CurrentRewards : [];
        ShowVideoButton();
        if (UserProfile.LastUnlockedLevel == HelpLevel && UserProfile.CurrentLevel == HelpLevel) PlanBoostHelp();
        else PlanVideoHelp();
    }

    public void ShowBoost(int powerNumber)
    {
        var button = ButtonOf(powerNumber);
        if (button is not { ActiveInTree: true }) return;
        var power = RecordOf(powerNumber);
        var isOpen = power is { IsLocked: false };
        var isChosen = isOpen && power!.IsChosen;
        if (isChosen && IsHelpShown) HideBoostHelp();
        button.ShowPart("img-locked", !isOpen);
        button.ShowPart("img-selected", isChosen);
        button.ShowPart("particle_power", isChosen);
        button.ShowPart("add-button", isOpen && !isChosen && power!.Count < 1);
        button.ShowPart("count-button", isOpen && !isChosen && power!.Count > 0);
        if (button.Find("count-button/txt-count") is { } count)
            count.Require<TextView>().Text = (power is null ? UserProfile.Instance.GetPowerCount(powerNumber) : power.Count).ToString(CultureInfo.InvariantCulture);
        var tick = button.Find("checkmark");
        if (tick == null) return;
        tick.SetActive(isChosen);
        if (isChosen) Tween.RestartAll(tick, "enable");
        else tick.LocalScale = Vector3.Zero;
    }

    public void OnPowerClick(int powerNumber)
    {
        if (!InputController.IsInputEnabled || RecordOf(powerNumber) is not { IsLocked: false } power) return;
        InputController.Instance.DisableInputFor(TapTime);
        if (power.Count > 0)
        {
            PlayTap(!power.IsChosen);
            if (power.IsChosen) power.Unchoose();
            else power.Choose();
            ShowBoost(powerNumber);
        }
        else if (power.IsBoughtAhead)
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

    private void Buy(PowerChoice power)
    {
        var price = PriceOf(power.PowerId);
        if (!UserProfile.SpendCoins(price, showsWait: true))
        {
            ShopScreen.Open(ScreenNames.BoostScreen + power.PowerId.ToString(CultureInfo.InvariantCulture));
            return;
        }

        power.Buy();
        AddToStock(power.PowerId, 1);
        purchasedPowers[power.PowerId] = price;
        ShowBoost(power.PowerId);
    }

    /// <summary>Gives all back that was bought since the window opened.</summary>
    protected void GiveBackAll()
    {
        foreach (var power in OfferedBoosts.FindAll(power => power.IsBoughtAhead)) GiveBack(power);
    }

    private void GiveBack(PowerChoice power)
    {
        power.Clear();
        // No kind of gold: the player has neither won nor bought these coins, and has not spent them after all.
        UserProfile.SetSpentCoins(UserProfile.GetSpentCoins() - PriceOf(power.PowerId), false);
        UserProfile.AddCoins(PriceOf(power.PowerId));
        AddToStock(power.PowerId, -1);
        purchasedPowers.Remove(power.PowerId);
        ShowBoost(power.PowerId);
    }

    private static void AddToStock(int power, int count) =>
        UserProfile.Instance.SetPowerCount(power, UserProfile.Instance.GetPowerCount(power) + count);

    private void PlayTap(bool isChosen)
    {
        if (isChosen) Object.PlaySound(PowerTapSound);
        else GameUIController.Instance.Object.PlaySound(GameUIController.Instance.RoundButtonSound);
    }

    // ---- What there is ----

    /// <summary>What was chosen last time may stay so, as far as the player still has it.</summary>
    private void KeepSelection()
    {
        if (Settings.GetInt(CarryKey) == 0)
        {
            OfferedBoosts.Clear();
            return;
        }

        foreach (var power in OfferedBoosts.Where(power => UserProfile.Instance.GetPowerCount(power.PowerId) < 1))
        {
            power.Clear();
            // One for a clip still waits for its level.
            if (!Settings.Has(OwedKey)) power.ForgetFree();
        }
    }

    private static void OpenBoosts()
    {
        var isEarly = UserProfile.LastUnlockedLevel <= LastLevelWithout && !GameEditor.IsMakingLevels;
        if (LevelScreen.IsThemeLevel || isEarly || Powers.All(IsOpen)) return;
        foreach (var power in Powers) Settings.SetInt(PowerStatus.Key(power), 1);
    }

    private void Fill(int id, int count)
    {
        var power = RecordOf(id);
        if (power is null) OfferedBoosts.Add(power = new PowerChoice(id));
        power.Fill(count, isLocked: !IsOpen(id));
    }

    private PowerChoice? RecordOf(int power) => OfferedBoosts.Find(one => one.PowerId == power);

    private int PriceOf(int power)
    {
        var place = Array.FindIndex(Power.Boosts, boost => boost.Id == power);
        return place < Prices.Count ? Prices[place] : Power.Boosts[place].Boost!.Price;
    }

    private static bool IsOpen(int power) => Settings.GetInt(PowerStatus.Key(power)) != 0;

    private SceneObject? ButtonOf(int power) =>
        PowerContainer == null ? null : PowerContainer.Find(string.Create(CultureInfo.InvariantCulture, $"power-{power}"));

    private void ShowPower(int power, string part, bool isShown)
    {
        if (ButtonOf(power) is not { } button) return;
        if (part.Length == 0) button.SetActive(isShown);
        else button.ShowPart(part, isShown);
    }
}
