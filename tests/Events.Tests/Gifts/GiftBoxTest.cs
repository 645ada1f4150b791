using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// Base of tests of an event that puts boxes of wood, silver and gold on three of the levels ahead. Whoever wins such a
/// level gets what its box holds, once.
/// </summary>
public abstract class GiftBoxTest : WindowPlayTest
{
    /// <summary>Hours until the event ends. None lasts longer.</summary>
    protected const int Duration = SeasonPlans.MaxHours;

    /// <summary>Hours with which boxes still come.</summary>
    protected static readonly double ShortTime = EventTime.MinTimeLeft.TotalHours + 1;

    protected const int Hour = 3600;

    /// <summary>
    /// What the boxes of wood, silver and gold hold. Rewards have names of their own: "Rainbow" is the power
    /// ColourBomb, "Rocket" is RocketPop, and "HammerPower" is Hammer.
    /// </summary>
    protected const string OnePowerEach = "Rainbow_1;Rocket_1;HammerPower_1";

    /// <summary>What the player has from the box of wood in most tests.</summary>
    protected const string PowerOfWood = "ColourBomb 1";

    /// <summary>Ids of all powers that boxes may hold.</summary>
    protected static readonly int[] PowersOfBoxes = [.. Enumerable.Range(1, 10)];

    protected static LevelGiftEventController Gifts => LevelGiftEventController.Instance;

    protected static SteppedClock DeviceClock => (SteppedClock)Stage.Current.DeviceClock;

    /// <summary>The powers that the player has, such as "Hammer 1, RocketPop 2".</summary>
    protected static string Powers
    {
        get
        {
            var held =
                from power in typeof(PowerIds).GetFields()
                let id = (int)power.GetRawConstantValue()!
                let count = OwnedPowers.CountOf(id)
                where PowersOfBoxes.Contains(id) && count != 0
                select $"{power.Name} {count}";
            return string.Join(", ", held);
        }
    }

    /// <summary>The event begins.</summary>
    /// <param name="hours">Until it ends.</param>
    /// <param name="rewards">What the boxes of wood, silver and gold hold.</param>
    /// <param name="gold">
    /// How many levels ahead the box of gold may stand: "15_18" means 15, 16 or 17. That of wood is on the next level.
    /// </param>
    protected static void Begin(
        double hours = Duration,
        string rewards = "Rainbow_1,InfiniteLife_2;Rainbow_1;Rocket_1,Coin_5,Swap_3",
        string gold = "15_18"
    ) =>
        Gifts.PlaceBoxes(
            new LevelGiftEventRow
            {
                WoodLevels = "1_2",
                SilverLevels = "7_10",
                GoldLevels = gold,
                Rewards = rewards,
                EndDate = DateText.Write(Clock.UtcNow.AddHours(hours)),
            }
        );

    /// <summary>The player stands on the map, and has no power that a box may hold.</summary>
    protected void OpenMapWithoutPowers(int level)
    {
        OpenMap(level);
        foreach (var power in PowersOfBoxes)
            OwnedPowers.SetCount(power, 0);
    }

    /// <summary>Closes the window that announces the boxes.</summary>
    protected void CloseAnnouncement()
    {
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map && InputController.IsInputEnabled);
    }

    /// <summary>The newest level is the one with the next box.</summary>
    protected static void ReachNextBox()
    {
        UserProfile.SetLastUnlockedLevel(Gifts.GiftBoxes[0].Level);
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
    }
}
