using System.Collections;
using System.Reflection;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A level as the editor holds it. Numbers stay the texts that were typed; "-1" is an open slot, "" an open value. Lists keep
/// their objects, only their entries change. What a field says when it is new is also what the resets bring back.
/// </summary>
public abstract partial class EditorLevel : Component
{
    public const int Slots = 15, ConeSlots = 5, FromTopSlots = 160, BeeRows = 30, ColourStages = 10;

    internal static readonly string[] ColourNames = ["normal", "blue", "orange", "purple", "yellow", "green", "red", "pink"];

    // ---- Board, limits and score ----

    public string NoOfRows = "9", NoOfColumns = "9", Colors = "7", moveORtime = "25", author = "Def";
    public bool moves = true;
    public string star1 = "0", star2 = "0", star3 = "0";
    public readonly List<string> teleportBlocks = [];

    /// <summary>What makers of levels have noted in the file.</summary>
    public readonly List<string> Comments = [];

    // ---- What the player has to do ----

    public bool score, jelly, order, stone, princess, ingredient, flower, specialObject, boss1, bears, boss2;
    public string targetScore = "0", targetIngredient = "", ingredientExitCol = "", ingredientEntryCol = "";
    public string spObjCount = "0", CookiesEntryCol = "", CandybagEntryCol = "";
    public readonly List<bool> Orders = Of(57, false);
    public readonly List<string> OrdersCount = Of(57, "0"), OrdersProb = Of(7, "-1");

    /// <summary>Orders in the order in which the player sees them, as far as the level has said.</summary>
    public readonly List<int> OrdersSeen = [];

    // ---- Counts and settings of the things on the board ----

    public string counterObjCount = "0", counterBigObjCount = "0", colorBlastCount = "0", JarCount = "0", lockCounter = "0";
    public string partypackCounter = "0", GiftCounter = "", colorDiamondCount = "", colorGeneratorCount = "0", extraMove = "0";
    public string fillerCount = "0", fillerCountColumn = "0", rocketAdjecentCount = "", surprisePowerCount = "0";
    public string posBugMove = "0", negBugMove = "0", spiderMove = "0", spiderMoveColumn = "0";
    public string onBoardPowers = "", onBoardPowersGP = "", onBoardPowersGift = "";
    public string diamondExitCol = "", blueDiamondEntryCol = "", orangeDiamondEntryCol = "", purpleDiamondEntryCol = "",
        yellowDiamondEntryCol = "", greenDiamondEntryCol = "", redDiamondEntryCol = "", pinkDiamondEntryCol = "";

    /// <summary>Counts of what surprises make, by the name that the document gives them: "blueHcCount", "partypackCount".</summary>
    public readonly SortedDictionary<string, string> SurpriseCounts = new(StringComparer.Ordinal);

    /// <summary>Elements that no window shows and that a save must not lose.</summary>
    public readonly SortedDictionary<string, string> Unshown = new(StringComparer.Ordinal);

    public bool SquareMatchUpdate = true;
    public string NoOFRocket = "2";
    public readonly List<string> RocketTragetPro = Of(4, "25");
    public readonly List<bool> rocketUpIds = Of(30, false), rocketDownIds = Of(30, false), rocketRightIds = Of(30, false), rocketLeftIds = Of(30, false);

    public string HoneyBeeCount = "";
    public readonly List<string> HoneyBeereInfo = Of(BeeRows, "0"), hBee_Count = Of(BeeRows, "0"), hComb_Count = Of(BeeRows, "0"),
        OnhComb_Count = Of(BeeRows, "0"), hComb_Columns = Of(BeeRows, "-1");

    // ---- What may come, and how often ----

    public readonly List<bool> powerList = Of(7, false), powerBlockPowerList = Of(7, false), candyBagPowerList = Of(5, false),
        newRingggPowerList = Of(5, false), PosAreaPowerList = Of(5, false), powerGeneratorPowerList = Of(5, false), giftPowerList = Of(6, false);

    public readonly List<string> powerProb = Of(7, "-1"), powerBlockPowerProb = Of(7, "-1"), candyBagPowerProb = Of(5, "-1"),
        newRingggPowerProb = Of(5, "-1"), PosAreaPowerProb = Of(5, "-1"), powerGeneratorPowerProb = Of(5, "-1"), giftPowerProb = Of(6, "-1");

    public bool PosBugProb, NegBugProb, spiderProb, PosMystery, NegMystery, Boss1AttackProb, Boss2AttackProb;
    public string PosMysteryProb = "-1", NegMysteryProb = "-1";
    public readonly List<bool> posBugSurprise = Of(90, false), negBugSurprise = Of(51, false), spiderSurprise = Of(6, false),
        posMysterySurprise = Of(90, false), negMysterySurprise = Of(31, false), dirForMegaBlast = Of(3, false);

    public readonly List<string> posBugSurpriseProb = Of(90, "-1"), negBugSurpriseProb = Of(51, "-1"), spiderSurpriseProb = Of(6, "-1"),
        posMysterySurpriseProb = Of(90, "-1"), negMysterySurpriseProb = Of(31, "-1"), dirForMegaBlastProb = Of(3, "-1");

    public string bossAttackInterval1 = "0", bossAttackInterval2 = "0", bossHealthCount1 = "0", bossHealthCount2 = "0";
    public string smallYetiMoveCount = "0", yetiHealthToReduce = "0";
    public bool rocket2x2Health, rocket3x3Health, onFireOne, onFireTwo;
    public string rocket2x2HealthValue = "0", rocket3x3HealthValue = "0", totalMatchForOnFire = "0";
    public readonly List<bool> boss1AttacksList = Of(30, false), boss2AttacksList = Of(4, false);
    public readonly List<string> boss1AttacksListProb = Of(30, "-1"), boss2AttacksListProb = ["-1", "-1", "-1", "1"];

    // ---- Colours; the first entry stands for none ----

    public bool specifyColorToDisplayDC, specifyIceCreamToDisplay, BossAttackIceCreamHealth, Boss2AttackIceCreamHealth;
    public readonly List<bool> ColorToDisplayDC = Of(8, false), IceCreamList = Of(8, false), ColorToDisplayForBoss = Of(8, false), ColorToDisplayForBoss2 = Of(8, false);
    public readonly List<string> ColorToDisplayProbDC = Of(8, "-1"), ColorToDisplayCountDC = Of(8, "0"), IceCreamProb = Of(8, "-1"),
        ColorToDisplayProbForBoss = Of(8, "-1"), ColorToDisplayProbForBoss2 = Of(8, "-1");

    public bool ProbabilityByMove;
    public string lap = "0";
    public readonly List<string> byMoveInterval = Of(ColourStages, "0");
    public readonly List<List<string>> ColorToDisplayProbByMove = [.. Enumerable.Range(0, ColourStages).Select(_ => Of(8, "0"))];

    private static readonly FieldInfo[] Fields = typeof(EditorLevel).GetFields(BindingFlags.Public | BindingFlags.Instance);

    /// <summary>All settings in one text, to see whether any was changed.</summary>
    protected string AllFields()
    {
        var text = new StringBuilder();
        foreach (var field in Fields) Tell(field.GetValue(this));
        return text.ToString();

        void Tell(object? value)
        {
            if (value is IEnumerable all and not string)
                foreach (var one in all) Tell(one);
            else text.Append(value);
            text.Append('\n');
        }
    }

    /// <summary>Gives fields back what they say in a new level.</summary>
    protected void Restore(Func<string, bool> isMeant)
    {
        var fresh = new GameEditor();
        foreach (var field in Fields.Where(field => isMeant(field.Name)))
        {
            var (now, value) = (field.GetValue(this), field.GetValue(fresh));
            if (now is IDictionary table)
            {
                table.Clear();
            }
            else if (now is IList list)
            {
                list.Clear();
                foreach (var entry in (IList)value!) list.Add(entry);
            }
            else
            {
                field.SetValue(this, value);
            }
        }
    }

    /// <summary>Open values that the writer fills in its own way.</summary>
    private static readonly HashSet<string> FilledOtherwise = [nameof(star1), nameof(star2), nameof(star3), nameof(RocketTragetPro), nameof(boss2AttacksListProb)];

    /// <summary>A field that somebody has emptied says again what it says in a new level: the game could not read nothing.</summary>
    internal void FillEmptied()
    {
        var fresh = new GameEditor();
        foreach (var field in Fields.Where(field => !FilledOtherwise.Contains(field.Name)))
        {
            var value = field.GetValue(fresh);
            switch (field.GetValue(this))
            {
                case "":
                    field.SetValue(this, value);
                    break;
                case List<string> texts when value is List<string> { Count: > 0 } first:
                    Fill(texts, first);
                    break;
                case List<List<string>> stages when value is List<List<string>> first:
                    foreach (var stage in stages) Fill(stage, first[0]);
                    break;
            }
        }

        foreach (var (name, count) in SurpriseCounts.ToArray())
            if (count.Length == 0) SurpriseCounts.Remove(name);

        static void Fill(List<string> texts, List<string> first)
        {
            for (var i = 0; i < texts.Count; i++)
                if (texts[i].Length == 0) texts[i] = first[Math.Min(i, first.Count - 1)];
        }
    }

    /// <returns>A new list of equal entries.</returns>
    protected static List<T> Of<T>(int count, T entry) => [.. Enumerable.Repeat(entry, count)];

    /// <summary>The count of a surprise; -1 as long as nobody has set it.</summary>
    internal string SurpriseCount(string name) => SurpriseCounts.GetValueOrDefault(name, "-1");
}
