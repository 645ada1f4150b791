using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Profile;

/// <summary>
/// Patches that bring the stored files of earlier versions up to date, each one once: they move powers, and add what
/// was missing.
/// </summary>
public sealed class DataPatchTests : ProfileTest
{
    /// <summary>Its powers have wrong ids: hammers have 1, swaps 2, and bombs 3.</summary>
    private const string OldUser = """
        <Resources><Gold value="10"/><FreeGold value="19"/><SpentGold value="5"/><PurchasedGold value="x"/>
        <Power id="1" Desc="a" value="5"/><Power id="2" Desc="b" value="6"/><Power id="3" Desc="c" value="7"/></Resources>
        """;

    [Fact]
    public void The_first_three_powers_move_to_their_right_ids_and_the_others_are_added()
    {
        Write("UserData.xml", OldUser);
        Start();
        Assert.Equal(
            [7, 5, 6, .. AllPowers.Skip(3).Select(_ => PowerElements.GiftOfLaterPower)],
            OwnedPowers.All.OrderBy(p => p.Id).Select(p => p.Count)
        );
        // The totals of coins start anew. Up to 19 free ones are those of the first start, which are no gifts.
        Assert.Equal(
            ("0", "0", "0"),
            (StoredValue("FreeGold"), StoredValue("SpentGold"), StoredValue("PurchasedGold"))
        );

        Restart();
        Assert.Equal([7, 5, 6], OwnedPowers.All.OrderBy(p => p.Id).Take(3).Select(p => p.Count));
    }

    [Fact]
    public void Four_powers_are_left_as_they_are()
    {
        Write(
            "UserData.xml",
            """
            <Resources><FreeGold value="20"/>
            <Power id="1" Desc="a" value="5"/><Power id="2" Desc="b" value="6"/>
            <Power id="3" Desc="c" value="7"/><Power id="4" Desc="d" value="8"/></Resources>
            """
        );
        Start();
        Assert.Equal([5, 6, 7, 8], OwnedPowers.All.Take(4).Select(p => p.Count));
        Assert.Equal("a", OwnedPowers.All[0].Label);
        Assert.Null(OwnedPowers.Find(PowerIds.Rocket));
        Assert.Equal("20", StoredValue("FreeGold"));
    }

    [Fact]
    public void Rows_keep_what_they_have_and_get_what_they_lack()
    {
        Settings.SetInt("DataUpdate_FreeCoinsInLevel", 1);
        Write("LevelData.xml", "<Levels><level LevelNo=\"1\" CoinBalance=\"150\"/></Levels>");
        Start();
        Assert.Equal("150", LevelRow(1).Attribute("CoinBalance")!.Value);
        Assert.Equal("0", LevelRow(1).Attribute("TotalAdSeen")!.Value);
        Assert.Equal(2, Settings.GetInt("DataUpdate_FreeCoinsInLevel"));
    }

    /// <summary>The player may have used up other powers by then: those stay at nothing.</summary>
    [Fact]
    public void A_power_that_came_later_reaches_whoever_lacks_it_once()
    {
        Start();
        OwnedPowers.SetCount(PowerIds.ColourBomb, 0);
        var file = Read("UserData.xml");
        file.Root!.Elements("Power").Single(power => (int)power.Attribute("id")! == PowerIds.BombPlusStripe).Remove();
        Restart(() => Write("UserData.xml", file.ToString()));
        Assert.Equal(0, OwnedPowers.CountOf(PowerIds.ColourBomb));
        Assert.Equal(PowerElements.GiftOfLaterPower, OwnedPowers.CountOf(PowerIds.BombPlusStripe));

        OwnedPowers.Use(PowerIds.BombPlusStripe);
        Restart();
        Assert.Equal(PowerElements.GiftOfLaterPower - 1, OwnedPowers.CountOf(PowerIds.BombPlusStripe));
    }

    [Fact]
    public void A_patch_that_did_not_reach_the_disk_is_done_again()
    {
        const string flag = "DataUpdate_CookieCutiePowerPatch";
        Write("UserData.xml", OldUser);
        // A folder in the place of the new file keeps it from being written.
        Directory.CreateDirectory(PathOf("UserData.xml.new"));
        Start();
        Assert.Equal(0, Settings.GetInt(flag));
        Restart(() => Directory.Delete(PathOf("UserData.xml.new")));
        Assert.Equal(1, Settings.GetInt(flag));
        Assert.Equal(AllPowers.Length, Read("UserData.xml").Root!.Elements("Power").Count());
    }
}
