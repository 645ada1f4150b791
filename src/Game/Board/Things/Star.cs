using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Stars stand still and things fall past them.</summary>
public partial class GamePlay
{
    private static Thing StarRow => new(HammerProof | Post | HoldsIceBags | HoldsCandyBags | KeepsFrogsOff | KeepsStonesOff)
    {
        Forms = [new(LevelId.Star, "starObj", at => at.Board.GenerateStar(at.Candy))],
        Orders = [new(OrderId.Star, "star-object", board => ref board.starObjCounter, board => ref board.starObjectTxt)],
    };

    public BlockManager? StarObjExitBlock;

    [PerMove]
    public bool doneCheckingForStar;

    public int starObjCounter;
    public TextView? starObjectTxt;
    public List<SceneObject> StarObjects = [];

    public void GenerateStar(SceneObject Candy)
    {
        Dress(Candy, "GamePlay/starObj", "starObj", Vector3.Zero);
        Candy.Name += ",Star";
        Candy.SetKind(ObjectKind.Star);
        StarObjects.Add(Candy);
    }

    /// <summary>A new star does not darken a board that is dark.</summary>
    public IEnumerator<Wait> BlackBgAnimForStar()
    {
        if (Object.Find(Darkness) == null) yield return StartRoutine(Dim(-1, 0.85f, 1.5f, 1, 1.1f));
    }
}
