/*
 * Turns a sweet into a mine and says how the board treats it. GenerateMines gives it figure, hit
 * count, name marker and kind, while MineRow passes hits through case42 on to ClearUnhandled.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Mines: those that lie side by side go off together.</summary>
public partial class GamePlay
{
    private static Thing MineRow => new(TakenByBlasts | Stays | Heavy | HoldsIceBags | HitOnItsCell
        | HitAcrossStick | HitUnderCovers | RocketObstacle | HoldsCandyBags)
    {
        HitAnywhere = AtOnce((board, hit) => board.case42(hit.Cell, hit.Candy, hit.FromMatch)),
    };

    public List<BlockManager> doneMines = [], readyMines = [];
    public int mineCounter;
    public TextView? mineTxt;

    private const int MineHits = 5;

    public void GenerateMines(SceneObject Candy)
    {
        Dress(Candy, "GamePlay/mine", "Mine", new Vector3(0, 0, -0.001f));
        // The count is kept on the sweet itself, so each mine has its own, starting at 5.
        Remember(Candy, Need, MineHits);
        // Appended, so a second call on the same sweet would add the marker twice.
        Candy.Name += ",Mine";
        Candy.SetKind(ObjectKind.Mine);
        LoadSoundPrefeb("MineSounds");
    }

    public void case42(BlockManager b, SceneObject _Candy, bool FromAdjecent) => ClearUnhandled(b);

    private IEnumerator<Wait> BlastMines()
    {
        yield break;
    }
}
