using System.Collections;
using System.Reflection;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A level as the editor holds it. Numbers stay the texts that were typed; "-1" is an open slot, "" an open value. Lists keep
/// their objects, only their entries change. What a field says when it is new is also what the resets bring back. The settings
/// of the things stand in `Things`: entry i of every list of a kind belongs to its object i, and the first entry of a
/// list of colours stands for none.
/// </summary>
public abstract partial class EditorLevel : Component
{
    public const int Slots = 15, ConeSlots = 5, BeeRows = 30, ColourStages = 10;

    /// <summary>A place for each id, also for those that are nothing.</summary>
    public static readonly int FromTopSlots = Board.Tables.FromTopById.Keys.Max() + 1;

    // ---- Board, limits and score ----

    public string RowCount = "9", ColumnCount = "9", ColourCount = "7", MovesOrTime = "25", Author = "Def";
    public bool HasMoveLimit = true;
    public string Star1Score = "0", Star2Score = "0", Star3Score = "0";

    /// <summary>What makers of levels have noted in the file.</summary>
    public readonly List<string> Comments = [];

    // ---- What the player has to do ----

    public bool HasScoreGoal, HasJellyGoal, HasOrders, HasStoneGoal, HasBirds, HasIngredientGoal, HasTrayGoal, HasFlowerGoal, HasFirstBoss, HasBears, HasSecondBoss;
    public string TargetScore = "0", IngredientCount = "", IngredientExitColumns = "", IngredientEntryColumns = "";
    public string DollCount = "0", FlowerEntryColumns = "", CandyBagEntryColumns = "";
    public readonly List<bool> Orders = Of(Order.All.Count, false);
    public readonly List<string> OrderCounts = Of(Order.All.Count, "0"), OrderChances = Of(7, "-1");

    /// <summary>Orders in the order in which the player sees them, as far as the level has said.</summary>
    public readonly List<int> OrdersSeen = [];

    // ---- Counts and settings of the things on the board ----

    public string HoneyJarNeeds = "0", PretzelJarNeeds = "0", LockKeyCounts = "0", ExtraMoves = "0", GiftBoxCount = "0";

    /// <summary>Counts of what surprises make, by the name that the document gives them: "blueHcCount", "partypackCount".</summary>
    public readonly SortedDictionary<string, string> SurpriseCounts = new(StringComparer.Ordinal);

    /// <summary>Elements that no window shows and that a save must not lose.</summary>
    public readonly SortedDictionary<string, string> Unshown = new(StringComparer.Ordinal);

    public readonly List<bool> PowerBreakerSpecials = Of(7, entry: false);
    public readonly List<string> PowerBreakerSpecialChances = Of(7, "-1");

    // ---- From the top, by the id of what comes ----

    public bool HasThingsFromTop;
    public readonly List<bool> ComesFromTop = Of(FromTopSlots, false);

    public readonly List<string> TopCounts = Of(FromTopSlots, "0"), TopCounters = Of(FromTopSlots, "0"), SecondTopCounters = Of(FromTopSlots, "0"),
        TopIntervals = Of(FromTopSlots, "0"), TopColumns = Of(FromTopSlots, "-1");

    // ---- All settings ----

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
    private static readonly HashSet<string> FilledOtherwise = [nameof(Star1Score), nameof(Star2Score), nameof(Star3Score), nameof(RocketTargetChances), nameof(SecondBossAttackChances)];

    /// <summary>Gives emptied fields the values of a new level, as the game could not read them empty.</summary>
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
