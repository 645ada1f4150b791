using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Stars stand still and things fall past them.</summary>
public sealed class Stars : ThingOnBoard
{
    internal static Thing Row => new(HammerProof | Post | BlocksIceBags | BlocksCandyBags | KeepsFrogsOff | KeepsStonesOff)
    {
        Forms = [new(LevelId.Star, "starObj", at => at.Board.Stars.GenerateStar(at.Candy))],
        Orders = [new(OrderId.Star, "star-object", board => ref board.Stars.starObjCounter, board => ref board.Stars.starObjectTxt)],
    };

    private BlockManager? StarObjExitBlock;
    private readonly List<SceneObject> StarObjects = [];

    [PerMove]
    public bool doneCheckingForStar;

    private int starObjCounter;
    private TextView? starObjectTxt;

    internal void SetExit(BlockManager? exit) => StarObjExitBlock = exit;

    private void GenerateStar(SceneObject Candy)
    {
        Dress(Candy, "GamePlay/starObj", "starObj", Vector3.Zero);
        Candy.Name += ",Star";
        Candy.SetKind(ObjectKind.Star);
        StarObjects.Add(Candy);
    }
}
