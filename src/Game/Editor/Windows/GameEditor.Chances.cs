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

    private static readonly Outcome[] Webs = [new(1, "Web 2x2", "spider1"), new(3, "Web H", "spider1"), new(5, "Web V", "spider1"), new(0, "Web", "spider1")];

    private static readonly Outcome[] SecondBossAttacks = [new(0, "Both Sides"), new(1, "Horizontal"), new(2, "Vertical")];

    private static readonly string[] FivePowers = ["Candy_6_Stripe_Up", "Candy_6_Stripe_Side", "Candy_6_Wrapper", "butterflyMain", "Candy_6_SqM"];

    private Vector2 leftScroll, rightScroll;

    private static IEnumerable<Outcome> Outcomes((int First, string Word, string Picture, string Count)[] families, params Outcome[] more)
    {
        var colours = new[] { "Normal", "Blue", "Orange", "Purple", "Yellow", "Green", "Red", "Pink" };
        var rows = families.SelectMany(family => colours.Select((colour, i) => new Outcome(family.First + i, Named(colour, family.Word),
            i == 0 ? "" : family.Picture.Replace("{c}", Text(i)), family.Count.Length == 0 ? "" : ColourNames[i] + family.Count)));
        return rows.Append(RainbowBalloon).Concat(more).OrderBy(row => row.Id);
    }

    /// <summary>As designers know them, slips included.</summary>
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
                var count = SurpriseCount(outcome.Count);
                if (Field(240, y, 28, ref count, 3)) SurpriseCounts[outcome.Count] = count;
            }
        });
    }

    // ---- Mysteries, counters, bugs and spiders ----

    private void MysteryObjWindow()
    {
        if (Toggle(0, 2, 165, ref PosMystery, "Positive Probablity"))
        {
            Field(170, 2, 50, ref PosMysteryProb, 3);
            OutcomeList(new GuiArea(0, 25, 236, 258), MysteryOutcomes, ChanceList.GoodMysteries, ref leftScroll);
        }

        if (Toggle(240, 2, 165, ref NegMystery, "Negative Probablity"))
        {
            Field(410, 2, 50, ref NegMysteryProb, 3);
            OutcomeList(new GuiArea(240, 25, 236, 258), MysteryObstacles, ChanceList.BadMysteries, ref rightScroll);
        }

        Back(390, 290, "Menu");
        if (Press(300, 290, 80, "Reset")) Restore(MysteryFields.Contains);
    }

    private static readonly HashSet<string> MysteryFields =
    [
        nameof(PosMystery), nameof(NegMystery), nameof(PosMysteryProb), nameof(NegMysteryProb), nameof(posMysterySurprise), nameof(posMysterySurpriseProb), nameof(negMysterySurprise),
        nameof(negMysterySurpriseProb),
    ];

    private void CounterObjectWindow()
    {
        if (Toggle(0, 5, 200, ref NegBugProb, "Counter Object Probablity")) OutcomeList(new GuiArea(0, 30, 240, 260), Obstacles, ChanceList.Counters, ref rightScroll);
        Label(270, 5, 200, "Big Counter Object Probablity");
        foreach (var (id, text) in new[] { (1, "Horizontal"), (2, "Verticle") })
        {
            if (!Toggle(270, id * 25, 100, dirForMegaBlast, id, text)) continue;
            Label(380, id * 25, 35, "Prob");
            Field(415, id * 25, 60, dirForMegaBlastProb, id, 3);
        }

        Back(390, 295, "Back");
    }

    private void BugWindow()
    {
        if (Toggle(0, 2, 170, ref PosBugProb, "Positive Bug Probablity")) OutcomeList(new GuiArea(0, 25, 290, 265), BugOutcomes, ChanceList.GoodBugs, ref leftScroll);
        Label(2, 297, 90, "Pos Bug Move:");
        Field(90, 297, 30, ref posBugMove, 2);
        Back(390, 295, "Menu");
    }

    private void SpiderWindow()
    {
        if (Toggle(0, 5, 170, ref spiderProb, "Spider Probablity")) OutcomeList(new GuiArea(0, 30, 240, 129), Webs, ChanceList.Spiders, ref leftScroll);
        if (Toggle(262, 5, 130, ref SpiderFromTop, "Spider From Top"))
        {
            Numbered(262, 30, "Spider Count:", ref topSpiderCounter);
            Numbered(262, 55, "Spider Interval:", ref topSpiderInterval);
            Numbered(262, 80, "Spider Add Move:", ref topSpiderAddMove);
        }

        Numbered(262, 200, "Spider Move:", ref spiderMove);
        Label(5, 200, 100, "Move Column:");
        Field(110, 200, 100, ref spiderMoveColumn, 100);
        Back(390, 295, "Menu");
    }

    private static void Numbered(float x, float y, string label, ref string text)
    {
        Label(x, y, 100, label);
        Field(x + 100, y, 30, ref text, 2);
    }

    // ---- Bosses ----

    private void BossAttackWindow()
    {
        if (Toggle(10, 5, 170, ref Boss1AttackProb, "Boss Attack Probablity"))
        {
            OutcomeList(new GuiArea(10, 30, 240, 230), FirstObstacles, ChanceList.FirstBoss, ref leftScroll);
            Label(10, 270, 100, "Attack interval");
            Field(100, 270, 50, ref bossAttackInterval1, 3);
        }

        BossColours(ref BossAttackIceCreamHealth, ColorToDisplayForBoss, ColorToDisplayProbForBoss);
        Back(340, 285, "Back", EditorScreen.bossScreen);
    }

    private void Boss2AttackWindow()
    {
        const int smallYeti = 3;
        if (Toggle(10, 5, 170, ref Boss2AttackProb, "Boss Attack Probablity"))
        {
            OutcomeList(new GuiArea(10, 30, 240, 78), SecondBossAttacks, ChanceList.SecondBoss, ref leftScroll);
            if (Toggle(10, 110, 108, boss2AttacksList, smallYeti, "Small Yeti"))
            {
                Label(20, 135, 80, "Count");
                Field(110, 135, 28, boss2AttacksListProb, smallYeti, 3);
                Label(20, 160, 85, "Move Interval");
                Field(110, 160, 100, ref smallYetiMoveCount, 100);
            }

            Label(10, 270, 100, "Attack interval");
            Field(100, 270, 70, ref bossAttackInterval2, 100);
        }

        BossColours(ref Boss2AttackIceCreamHealth, ColorToDisplayForBoss2, ColorToDisplayProbForBoss2);
        Back(340, 285, "Back", EditorScreen.boss2Screen);
    }

    /// <summary>Sweets that hurt the boss, and what rockets take from him.</summary>
    private void BossColours(ref bool isUsed, List<bool> colours, List<string> counts)
    {
        const string hit = "2";
        if (Toggle(310, 0, 165, ref isUsed, "Boss Health Reduce Count"))
            for (var colour = 1; colour < 8; colour++)
            {
                var wasOn = colours[colour];
                if (!Toggle(310, 5 + 25 * colour, 85, colours, colour, SweetNames[colour])) continue;
                if (!wasOn) counts[colour] = hit;
                Label(400, 5 + 25 * colour, 30, counts[colour]);
            }

        Rocket(210, "2 x 2", "5", ref rocket2x2Health, ref rocket2x2HealthValue);
        Rocket(235, "3 x 3", "8", ref rocket3x3Health, ref rocket3x3HealthValue);
    }

    private static void Rocket(float y, string text, string health, ref bool isUsed, ref string value)
    {
        var wasUsed = isUsed;
        if (!Toggle(310, y, 80, ref isUsed, text)) return;
        if (!wasUsed) value = health;
        Label(400, y, 30, value);
    }

    // ---- Powers in gifts ----

    private void Powers(float x, float y, string[] pictures, ChanceList list)
    {
        for (var i = 0; i < pictures.Length; i++)
            if (Toggle(x + i * 85, y, 40, list.On(this), i, "", pictures[i])) Field(x + i * 85 + 44, y, 32, list.Weights(this), i, 100);
    }

    private void GiftWindow()
    {
        Label(5, 27, 115, "On Board Counter");
        Field(120, 27, 180, ref GiftCounter, 100);
        Label(45, 60, 150, "Power Probablity");
        Powers(45, 85, FivePowers, ChanceList.GiftBoxes);
        Label(5, 120, 200, "On   Board   Powers");
        Field(5, 140, 180, ref onBoardPowersGift, 100);
        if (Press(300, 290, 80, "Reset")) Restore(name => name is nameof(GiftCounter) or nameof(onBoardPowersGift) or nameof(giftPowerList) or nameof(giftPowerProb));
        Back(390, 290, "Menu");
    }

    private void GiftPackWindow()
    {
        Picture(10, 10, "party-pack");
        Field(50, 10, 100, ref partypackCounter, 100);
        Label(10, 60, 400, "Gift   pack   powers   probability:");
        Powers(10, 85, FivePowers, ChanceList.PartyPacks);
        Label(10, 180, 400, "On   Board   Powers");
        Field(10, 205, 170, ref onBoardPowersGP, 100);
        Back(210, 285, "Back");
    }

    private void candyBagWindow()
    {
        Label(10, 50, 200, "Candybag powers");
        Powers(45, 77, FivePowers, ChanceList.CandyBags);
        if (Press(340, 260, 80, "Reset")) Restore(name => name is nameof(candyBagPowerList) or nameof(candyBagPowerProb));
        Back(340, 285, "Back");
    }

    private void PowerGenerateWindow()
    {
        Label(5, 5, 170, "Power Generator Probablity");
        Powers(5, 30, FivePowers, ChanceList.PowerGenerators);
        Label(5, 65, 170, "On Board Powers");
        Field(5, 90, 170, ref onBoardPowers, 100);
        Back(380, 280, "Back");
        if (Press(280, 280, 80, "Reset")) Restore(name => name is nameof(powerGeneratorPowerList) or nameof(powerGeneratorPowerProb) or nameof(onBoardPowers));
    }

    /// <param name="Count">The text that says how many, if there is one.</param>
    private sealed record Outcome(int Id, string Text, string Picture = "", string Count = "");
}
