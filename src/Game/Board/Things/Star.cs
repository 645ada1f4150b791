/*
 * Turns a candy into a star when the level form in StarRow is applied, and holds the counter and
 * text that its order uses; a separate routine darkens the board.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Stars stand still and things fall past them.</summary>
public sealed class Stars : ThingOnBoard
{
    /// <summary>
    /// The order gets references to two private fields, so code that holds it can write to them
    /// directly.
    /// </summary>
    internal static Thing StarRow => new(HammerProof | Post | HoldsIceBags | HoldsCandyBags | KeepsFrogsOff | KeepsStonesOff)
    {
        Forms = [new(LevelId.Star, "starObj", at => at.Board.Stars.GenerateStar(at.Candy))],
        Orders = [new(OrderId.Star, "star-object", board => ref board.Stars.starObjCounter, board => ref board.Stars.starObjectTxt)],
    };

    public BlockManager? StarObjExitBlock;

    [PerMove]
    public bool doneCheckingForStar;

    private int starObjCounter;
    private TextView? starObjectTxt;
    private List<SceneObject> StarObjects = [];

    private void GenerateStar(SceneObject Candy)
    {
        Dress(Candy, "GamePlay/starObj", "starObj", Vector3.Zero);
        // Appended, so the earlier name stays in front: "a" becomes "a,Star".
        Candy.Name += ",Star";
        Candy.SetKind(ObjectKind.Star);
        StarObjects.Add(Candy);
    }

    /// <summary>A new star does not darken a board that is dark.</summary>
    public IEnumerator<Wait> BlackBgAnimForStar()
    {
        // Waits until the dimming ends, or finishes at once if Darkness is found.
        if (Object.Find(Darkness) == null) yield return StartRoutine(Board.Dim(-1, 0.85f, 1.5f, 1, 1.1f));
    }
}
