using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Frogs, and the rocks they jump between.</summary>
public partial class GamePlay
{
    private static Thing RockRow => new(HoldsIceBags | Shields | HoldsCandyBags);

    private static Thing FrogRow => new(HoldsIceBags);

    public bool frogJumpCalled, frogfaceanimationcalled = true;
    public List<s_frogAnimation> FrogObjects = [];

    /// <summary>Moves between two steps of the frogs; -1 is every move.</summary>
    public int rockInterval;

    public void GenerateRock(SceneObject Candy)
    {
        SetPicture(Candy, "Rock");
        Candy.Name += ",Rock";
        Candy.SetKind(ObjectKind.Rock);
    }

    /// <summary>A frog on its spring, which jumps in one of eight directions.</summary>
    public void GenerateSpecialRock(SceneObject Candy)
    {
        var look = Dress(Candy, "GamePlay/Frog_Spring", "Frog_Spring", new Vector3(0, 0.2f, 0));
        Remember(Candy, "dir", Chance.Range(1, 9));
        Candy.Name += ",SpecialRock";
        Candy.SetKind(ObjectKind.Frog);
        if (look == null) return;
        if (FrogObjects.Count == 0) StartRoutine(nameof(CallFrogAnimation));
        FrogObjects.Add(look.Require<s_frogAnimation>());
    }

    public IEnumerator<Wait> CallFrogAnimation()
    {
        yield break;
    }

    private IEnumerator<Wait> MoveRock()
    {
        yield break;
    }
}
