using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// What hits do to sticks between cells, and to things that need several hits or lie on several cells.
/// </summary>
/// <remarks>
/// On the boards a number is a sweet of that colour and "2:Key" a key of colour 2.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class ThingDamageTests : CellDamageTest
{
    [Fact]
    public void A_stick_breaks_by_its_hits_in_different_steps()
    {
        // The first stick breaks with its second hit, the other one never.
        var board = Build("1 2 / 3 4\nstick 0,0 0,1 2\nstick 0,0 1,0");
        Hit(At("0,0"));
        Hit(At("0,1"));
        Assert.Equal([1, 1], board.Sticks.All.Select(stick => stick.HitsLeft));

        NextStep();
        Hit(At("0,0"));
        Assert.False(Assert.Single(board.Sticks.All).IsBreakable);
    }

    [Fact]
    public void A_blast_spares_the_sticks_at_its_rim()
    {
        var board = Build("1 2 3 / 4 1 2\nstick 0,0 0,1 1\nstick 0,1 0,2 1\nstick 1,1 1,2 1");
        board.BlastTrail.StartAt(At("0,0"));
        board.BlastTrail.StartAt(At("0,1"));
        Hit(At("0,1"));
        Hit(At("1,1"));

        // The stick between 0,1 and 0,2 stands where the blast ends.
        var left = Assert.Single(board.Sticks.All);
        Assert.Equal("0,1", left.First.ToString());
    }

    [Fact]
    public void A_party_pack_opens_at_half_its_count_and_is_given_out_at_the_end()
    {
        // Three of its five hits are left. Half of five counts as two.
        var board = Build("1:PartyPack 2 / 3 4\ntext 0,0 main 3\ntext 0,0 total 5");
        var pack = At("0,0").Piece!;
        Assert.Equal("party-pack", pack.Require<BoardSprite>().Sprite);
        foreach (var left in new[] { 2, 1, 0 })
        {
            HitByMatch(At("0,1"));
            Assert.Equal(left, pack.GetNumber(Shown));
            Assert.Equal("party-pack-open", pack.Require<BoardSprite>().Sprite);
            Assert.Equal(left == 0, board.Read("partyPacksToOpen").Length > 0);
            NextStep();
        }
    }

    [Fact]
    public void An_object_of_several_cells_takes_one_hit_in_a_step()
    {
        var board = Build("1 2 / 3 4\ncodes / VacantStone VacantStone / VacantStone VacantStone");
        List<Cell> cells = [At("0,0"), At("0,1"), At("1,0"), At("1,1")];
        board.BigBombs.Add(new BigBomb(cells));
        const int pointsForHit = 700,
            pointsForLastHit = 5000;
        var health = new SceneObject("health", cells[0].Tile);
        health.Add<TextView>().Text = "2";

        // Hits on all its cells in one step are one hit.
        foreach (var cell in cells)
            Hit(cell);
        Assert.Equal(1, cells[0].Tile.GetNumber("health"));
        Assert.Equal(pointsForHit, board.Score.Points);
        Assert.Equal(0, board.Counted(OrderId.BigBomb));

        // The second breaks it.
        NextStep();
        foreach (var cell in cells)
            Hit(cell);
        Assert.Equal(0, cells[0].Tile.GetNumber("health"));
        Assert.Equal(2 * pointsForHit + pointsForLastHit, board.Score.Points);
        Assert.Equal(1, board.Counted(OrderId.BigBomb));

        // It is not counted once more.
        NextStep();
        Hit(cells[1]);
        Assert.Equal(1, board.Counted(OrderId.BigBomb));
    }
}
