using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What players see of one of the <see cref="CandyBags"/>: a closed bag of its colour, which opens with the first hit
/// and tears with the second.
/// </summary>
internal static class CandyBagFigure
{
    /// <summary>The figure, below its piece.</summary>
    internal const string Name = "CandyBag";

    /// <param name="health">
    /// A bag that begins with less than <see cref="CandyBags.FullHealth"/> is already open, or torn.
    /// </param>
    internal static void AddTo(SceneObject piece, int health)
    {
        var bag = ReplacePicture(piece, "GamePlay/candyBag" + FormatNumber(piece.Colour()), Name, Vector3.Zero);
        if (bag != null && health < CandyBags.FullHealth)
            SetPicture(bag, PictureOf(piece, health));
    }

    /// <summary>The bag is seen to open, or to tear.</summary>
    /// <param name="health">What is left: 2 after the first hit, 1 after the second.</param>
    internal static void ShowDamage(SceneObject piece, int health)
    {
        var effect = health == CandyBags.FullHealth - 1 ? "candyBagTop_" : "candyBagBot_";
        var place = piece.Position with { Z = -5 };
        var burst = ParticleSpawner.ParticlePool.Spawn(effect + FormatNumber(piece.Colour()), position: place);
        if (burst != null)
            burst.LocalScale = new Vector3(IsPortrait ? 0.8f : 1.4f);
        SetPicture(piece.Find(Name), PictureOf(piece, health));
    }

    /// <summary>"Candy_1_bag2" is the picture of an open bag, "Candy_1_bag3" that of a torn one.</summary>
    private static string PictureOf(SceneObject piece, int health)
    {
        var hasLostOne = health == CandyBags.FullHealth - 1;
        return piece.PlainName() + (hasLostOne ? "_bag2" : "_bag3");
    }
}
