/*
 * Turns a candy into a rocket box and routes the hits on it. GenerateRocketObj recolours the
 * candy, stores a count and a direction on it, and turns its figure to match. Hits come through
 * the HitAnywhere rule to case52, which passes the cell to ClearUnhandled.
 */
using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Rocket boxes fire rockets of their colour.</summary>
public partial class GamePlay
{
    private static Thing RocketBoxRow => new(TakenByBlasts | ClearedByTwoBombs | Stays | Heavy | HoldsIceBags
        | HitOnItsCell | HitAcrossStick | HitUnderCovers | RocketSpecial | HoldsCandyBags)
    {
        HitAnywhere = AtOnce((board, hit) => board.case52(hit.Cell, true)),
    };

    public List<BlockManager> reducedRockets = [], readyRockets = [];
    public List<int> rocketAdjCountList = [], rocketDirectionList = [];

    /// <summary>Quarter turns to the left of a box that paints up, right, down or left.</summary>
    private static readonly int[] RocketAngles = [0, -90, 180, 90];

    public void GenerateRocketObj(SceneObject Candy, int candyNo)
    {
        Recolour(Candy, candyNo);
        var colour = Digits(Candy.Colour());
        Candy.Name = Candy.PlainName() + ",ColorRoCket";
        var look = Dress(Candy, "GamePlay/Squeezzer_" + colour, "Rocket", new Vector3(0, 0, -0.1f));
        // Where the lists yield nothing, the box gets a count of 3 and points up.
        var count = TakeFirst(rocketAdjCountList) ?? 3;
        var direction = TakeFirst(rocketDirectionList) ?? 1;
        Remember(Candy, Total, count);
        Remember(Candy, "dir", direction).Object.Tag = colour;
        Candy.SetKind(ObjectKind.RocketBox);
        if (look == null) return;
        var number = look.Require("Badge/count");
        number.Require<TextView>().Text = count.ToString(CultureInfo.InvariantCulture);
        // Only 1 to 4 have an entry in RocketAngles; with another direction the figure keeps its
        // angle.
        if (direction is < 1 or > 4) return;
        look.LocalAngle = RocketAngles[direction - 1];
        // Undoes the figure's turn for its child: at direction 2 the figure gets -90 and the
        // number 90, so it stays upright.
        number.LocalAngle = -RocketAngles[direction - 1];
    }

    public void case52(BlockManager b, bool fromAdjecentMatch) => ClearUnhandled(b);

    private IEnumerator<Wait> FireColourRockets()
    {
        readyRockets.Clear();
        yield break;
    }
}
