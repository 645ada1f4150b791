using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Wobble toys have a colour and cannot be swapped. Two sweets of the colour in line with one free it, and so does a
/// blast.
/// </summary>
public sealed class WobbleToys : BoardThing
{
    /// <summary>The part of a toy that is seen as it goes.</summary>
    private const string Particles = "WobbleToyParticles";

    private const string Sounds = "WobbleToySounds";

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForMatch = 1500,
        PointsForBlast = 1000;

    private readonly OrderTally freedWobbleToys = new();

    internal void Make(SceneObject piece, int colour)
    {
        Recolour(piece, colour);
        SetPicture(piece, piece.PlainName() + "_ObjB");
        AddPart(piece, "GamePlay/" + Particles, Particles, new Vector3(0, 0, -0.1f));
        piece.SetKind(PieceKind.WobbleToy);
        LoadSoundSet(Sounds);
    }

    private void Free(PieceHit hit)
    {
        AddPoints(hit.FromSingleSpecial ? PointsForBlast : PointsForMatch);
        freedWobbleToys.Count++;
        PlaySound(GetSound(Sounds, "Wobble_Toy"));
        var particles = hit.Piece.Find(Particles);
        if (particles == null)
            return;
        particles.SetParent(Object);
        particles.ShowPart("wobble" + hit.ColourText, true);
        Destroy(particles, 3);
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules =>
        new(
            Matchable
                | ClearedByBlasts
                | ClearedByTwoBombs
                | NeverFalls
                | BlocksIceBags
                | RocketObstacle
                | BlocksCandyBags
                | BlocksFrogs
                | BlocksStones
                | BlocksJellyMonsters
        )
        {
            Hit = ThenClear((board, hit) => board.WobbleToys.Free(hit)),
            Forms =
            [
                new(LevelId.WobbleToys, "Candy_{c}_ObjB", at => at.Board.WobbleToys.Make(at.Piece, at.Colour))
                {
                    HasColours = true,
                    FixesColour = true,
                },
            ],
            Orders =
            [
                new(OrderId.WobbleToy, "objObjectB", board => board.WobbleToys.freedWobbleToys)
                {
                    FormId = LevelId.WobbleToys,
                    RocketTargetKind = PieceKind.WobbleToy,
                    HintTargetKind = PieceKind.WobbleToy,
                    CountPlaced = level => level.CountThings(LevelId.WobbleToys),
                },
            ],
        };
}
