using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows how far the player is in the calendar of bonuses: the third day after the first start brings a box with
/// rewards, and so do some later ones. Days count by the device's clock.
/// </summary>
public sealed class MegaBonusManager : Singleton<MegaBonusManager>
{
    /// <summary>Settings key: when the player started the game for the first time.</summary>
    internal const string LaunchKey = "MegaBonusLaunchTimeStamp";

    /// <summary>Settings key: the day whose bonus was claimed last.</summary>
    private const string CompletedKey = "CompletedBonus";

    internal const long SecondsOfDay = 86400;

    /// <summary>
    /// The days that bring a box, rising, and what it holds: see <see cref="BonusBox"/>. Each day also needs a place in
    /// MegaBonus.tpl: the first one is called "MegaBonus-1". Players' files have the day of the last claimed box: if that
    /// day becomes later here, they get its box again, and if earlier, they see it crossed out.
    /// </summary>
    private static readonly (int Day, string Rewards)[] Boxes =
    [
        (3, "HammerPower_1,InfiniteLife_1"),
        (7, "BombPower_1,Rainbow_1,InfiniteLife_2"),
        (14, "BombPower_1,HammerPower_1,PlusThreeMoves_1,InfiniteLife_4"),
        (28, "HammerPower_2,RocketBoxPower_1,BombStripe_1,InfiniteLife_12"),
    ];

    /// <summary>The days that bring a box, rising.</summary>
    public List<int> BoxDays { get; } = [.. Boxes.Select(box => box.Day)];

    private static int LastClaimedDay => Settings.GetInt(CompletedKey);

    /// <summary>Whole days since the first start.</summary>
    public int CurrentDay => (int)((UnixTime.Now - UnixTime.Load(LaunchKey)) / SecondsOfDay);

    /// <summary>The day of the first bonus that has been reached and not been claimed; 0 for none.</summary>
    public int DueBonusDay => BoxDays.Find(day => day > LastClaimedDay && day <= CurrentDay);

    public bool IsMegaBonusWaiting => DueBonusDay > 0;

    /// <summary>The day of the next bonus that has not been reached; 0 after the last one.</summary>
    internal int NextBonusDay => BoxDays.Find(day => day > LastClaimedDay && day > CurrentDay);

    /// <summary>Seconds until the next bonus; 0 after the last one.</summary>
    public float SecondsToNextBonus()
    {
        var day = NextBonusDay;
        return day == 0 ? 0 : UnixTime.Load(LaunchKey) + day * SecondsOfDay - UnixTime.Now;
    }

    /// <summary>
    /// The setting that is 1 once the bonus of a day has been claimed. In older versions a player could lose one, and
    /// claim a later one all the same.
    /// </summary>
    private static string ClaimedKey(int day) =>
        string.Create(CultureInfo.InvariantCulture, $"ClaimedMegabonusReward_{day}");

    /// <summary>What the box of a day holds.</summary>
    internal static List<RewardItem> RewardsOf(int day) =>
        BonusBox.Read(Array.Find(Boxes, box => box.Day == day).Rewards);

    public static bool IsClaimed(int day) => Settings.GetInt(ClaimedKey(day)) == 1;

    public static void MarkClaimed(int day)
    {
        Settings.SetInt(ClaimedKey(day), 1);
        Settings.SetInt(CompletedKey, day);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        CorrectLaunchTime();
    }

    /// <summary>
    /// Days are counted from now if the first start was never stored, or lies ahead because the clock has been set
    /// back.
    /// </summary>
    internal static void CorrectLaunchTime() => UnixTime.CorrectStored(LaunchKey);
}
