using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What mysteries, counters, bugs, spiders and bosses bring, and which powers are in gifts: lists of choices with percentages.</summary>
public sealed partial class GameEditor
{
    /// <summary>Good outcomes come in families of eight: any colour, then each.</summary>
    private static readonly (int First, string Word, string Picture, string Count)[] MysteryFamilies =
    [
        (0, "Balloon", "Candy_{c}", ""), (9, "StripeR", "Candy_{c}_Stripe_Side+Candy_{c}_Stripe_Up", ""), (17, "Bomb", "Candy_{c}_Wrapper", ""), (33, "HonCom", "Candy_{c}_Blast", "HcCount"),
        (66, "plus", "Candy_{c}_SqM", ""), (74, "StripeH", "Candy_{c}_Stripe_Side", ""), (82, "StripeV", "Candy_{c}_Stripe_Up", ""),
    ];

    private static readonly (int First, string Word, string Picture, string Count)[] BugFamilies =
    [
        (0, "Balloon", "Candy_{c}", ""), (9, "StripeR", "Candy_{c}_Stripe_Side+Candy_{c}_Stripe_Up", ""), (17, "Bomb", "Candy_{c}_Wrapper", ""), (33, "HonCom", "Candy_{c}_Blast", "HcCount"),
        (41, "Gift", "giftPacking{c}", "GiftCount"), (49, "Key", "Candy_{c}_key", ""), (57, "RocketBox", "Candy_{c}_SqM", ""), (74, "StripeH", "Candy_{c}_Stripe_Side", ""),
        (82, "StripeV", "Candy_{c}_Stripe_Up", ""),
    ];

    private static readonly Outcome RainbowBalloon = new(8, "Rainbow Balloon", "butterflyMain"), PartyPackOutcome = new(41, "Party Pack", "party-pack", "partypackCount");

    private static readonly Outcome[] MysteryOutcomes = [.. Outcomes(MysteryFamilies, PartyPackOutcome)], BugOutcomes = [.. Outcomes(BugFamilies)];

    /// <summary>Obstacles, by their number: stones of 3 to 1 hits (s) over 2 to 0 layers of jelly (j), with a sweet (c) or empty (e).</summary>
    private static readonly Outcome[] Obstacles =
    [
        new(0, "Space"), .. Covers(1, ["2s-2j-c", "2s-1j-c", "2s-0j-c"], "Health_2"), .. Covers(4, ["1s-2j-c", "1s-1j-c", "1s-0j-c"], "Health_4"),
        .. Covers(7, ["2s-2j-e", "2s-1j-e", "2s-0j-e"], "Health_2"), .. Covers(10, ["1s-2j-e", "1s-1j-e", "1s-0j-e"], "Health_4"), .. Covers(13, ["W-2j", "W-1j", "W-0j"], "WiredBlock"),
        new(16, "2j-c", "StrongJelly"), new(17, "1j-c", "Jelly"), new(18, "2j-e", "StrongJelly"), new(19, "1j-e", "Jelly"), new(20, "Tin", "Licorice"), new(21, "6th Layer", "sixLayer"),
        new(22, "5th Layer", "fiveLayer"), new(23, "4th Layer", "fourLayer"), new(24, "3rd Layer", "threeLayer"), new(25, "2nd Layer", "twoLayer"), new(26, "1st Layer", "oneLayer"),
        new(27, "Flower", "tray"), new(28, "2 Layer Tin", "Licorice2"), .. Covers(29, ["3s-2j-c", "3s-1j-c", "3s-0j-c", "3s-2j-e", "3s-1j-e", "3s-0j-e"], "TripleStoneBlock_T"),
        new(35, "Shell R", "ColorShell-6"), .. Enumerable.Range(1, 7).Select(colour => new Outcome(35 + colour, "Shell", $"ColorShell-{colour}")),
        new(43, "WobbleToy R", "Candy_6_ObjB"), .. Enumerable.Range(1, 7).Select(colour => new Outcome(43 + colour, "WobbleToy", $"Candy_{colour}_ObjB")),
    ];

    private static readonly Outcome[] FirstObstacles = Obstacles[..29],
        MysteryObstacles = [.. FirstObstacles.Select(row => row.Id switch { 20 => row with { Text = "Shell" }, 28 => row with { Text = "2LayerShell" }, _ => row })];

    private static readonly string[] FiveSpecials = ["Candy_6_Stripe_Up", "Candy_6_Stripe_Side", "Candy_6_Wrapper", "butterflyMain", "Candy_6_SqM"];

    private Vector2 leftScroll, rightScroll;

    private static IEnumerable<Outcome> Outcomes((int First, string Word, string Picture, string Count)[] families, params Outcome[] more)
    {
        var colours = new[] { "Normal", "Blue", "Orange", "Purple", "Yellow", "Green", "Red", "Pink" };
        var rows = families.SelectMany(family => colours.Select((colour, i) => new Outcome(family.First + i, Named(colour, family.Word),
            i == 0 ? "" : family.Picture.Replace("{c}", Text(i)), family.Count.Length == 0 ? "" : LevelReader.Colours[i] + family.Count)));
        return rows.Append(RainbowBalloon).Concat(more).OrderBy(row => row.Id);
    }

    /// <summary>The names that designers know, misspellings included.</summary>
    private static string Named(string colour, string word) => $"{colour} {word}" switch
    {
        "Purple plus" => "Purpe plus",
        "Normal Key" => "Norma Key",
        _ => word == "RocketBox" ? word : $"{colour} {word}",
    };

    private static IEnumerable<Outcome> Covers(int first, string[] texts, string picture) => texts.Select((text, i) => new Outcome(first + i, text, picture));

    /// <summary>A list of choices. Those that are on have a percentage, and some a count.</summary>
    private void OutcomeList(GuiArea view, Outcome[] rows, ChanceList list, ref Vector2 offset)
    {
        var (on, weights) = (list.On(this), list.Weights(this));
        Scroll(view, new Vector2(286, rows.Length * RowHeight), ref offset, () =>
        {
            foreach (var (row, outcome) in rows.Index())
            {
                var y = row * RowHeight;
                if (outcome.Picture.Length > 0) Pictures(110, y, outcome.Picture);
                if (!Toggle(0, y, 108, on, outcome.Id, outcome.Text)) continue;
                Label(133, y, 30, "Prob");
                Field(162, y, 28, weights, outcome.Id, 3);
                if (outcome.Count.Length == 0) continue;
                Label(200, y, 40, "Count");
                var count = SurpriseCount(outcome.Count) ?? NotSet;
                if (Field(240, y, 28, ref count, 3)) SurpriseCounts[outcome.Count] = count;
            }
        });
    }

    // ---- Powers in gifts ----

    private void SpecialToggles(float x, float y, string[] pictures, ChanceList list)
    {
        for (var i = 0; i < pictures.Length; i++)
            if (Toggle(x + i * 85, y, 40, list.On(this), i, "", pictures[i])) Field(x + i * 85 + 44, y, 32, list.Weights(this), i, 100);
    }

    /// <param name="Count">The text that says how many, if there is one.</param>
    private sealed record Outcome(int Id, string Text, string Picture = "", string Count = "");
}
