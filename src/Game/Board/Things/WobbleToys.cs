using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Wobble toys are freed by a match of their colour.</summary>
public sealed class WobbleToys : ThingOnBoard
{
    internal static Thing Row => new(Matchable | Taken | Stays | BlocksIceBags | RocketObstacle
        | BlocksCandyBags | KeepsFrogsOff | KeepsStonesOff | StopsWalkers)
    {
        Hit = Clears((board, hit) => board.WobbleToys.Free(hit)),
        Forms =
        [
            new(LevelId.WobbleToys, "Candy_{c}_ObjB", at => at.Board.WobbleToys.GenerateObjB(at.Candy, at.Colour)) { HasColours = true, CellColour = CellColour.First },
        ],
        Orders =
        [
            new(OrderId.WobbleToy, "objObjectB", board => ref board.WobbleToys.objBCounter, board => ref board.WobbleToys.objBTxt)
            {
                Asks = LevelId.WobbleToys,
                RocketsSeek = ObjectKind.WobbleToy,
                HintsSeek = ObjectKind.WobbleToy,
                Placed = level => level.CountThings(LevelId.WobbleToys),
            },
        ],
    };

    public int objBCounter;
    private TextView? objBTxt;

    internal void GenerateObjB(SceneObject Candy, int candyNo)
    {
        Recolour(Candy, candyNo);
        SetPicture(Candy, Candy.PlainName() + "_ObjB");
        AddPart(Candy, "GamePlay/WobbleToyParticles", "WobbleToyParticles", new Vector3(0, 0, -0.1f));
        Candy.SetKind(ObjectKind.WobbleToy);
        LoadSoundPrefeb("WobbleToySounds");
    }

    private void Free(ObjectHit hit)
    {
        AddPoints(hit.FromBlast ? 1000 : 1500, hit.Cell);
        objBCounter++;
        StartClip(getSound("WobbleToySounds", "Wobble_Toy"));
        var particles = hit.Candy.Find("WobbleToyParticles");
        if (particles == null) return;
        particles.SetParent(Object);
        particles.ShowPart("wobble" + hit.ColourText, true);
        Destroy(particles, 3);
    }
}
