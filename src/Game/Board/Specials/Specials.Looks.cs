using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// What specials look like. The object's own picture names what it is; some show a part of their own instead.
/// </summary>
public sealed partial class Specials
{
    /// <summary>A bomb with this picture takes the colour of its partner; any other one has a colour of its own too.</summary>
    internal const string ColourlessBomb = "butterflyMain";

    internal const string BombBlast = "rainbow_blast";

    private const string UprightLook = "_V_Rocket", LyingLook = "_H_Rocket", WrapperLook = "_Bomb", RocketLook = "MoveFish";

    private List<SceneObject> bombContainer = [], rainbowList = [];

    /// <summary>A wrapped sweet has gone off.</summary>
    internal void Forget(SceneObject? bomb) => bombContainer.Remove(bomb!);

    internal void RefreshColourBombs()
    {
        rainbowList.RemoveAll(bomb => bomb != null && !bomb.IsKind(ObjectKind.ColourBomb));
        foreach (var bomb in rainbowList) SetPicture(bomb, "butterflyMain");
    }

    /// <summary>Name endings of the parts that replace an object's own picture.</summary>
    private static readonly string[] LookEndings = [UprightLook, LyingLook, WrapperLook, RocketLook, Specials.BombBlast, "shape"];

    /// <summary>Those whose picture is that of the kind.</summary>
    private static readonly string[] ColouredLooks = [UprightLook, LyingLook, WrapperLook];

    private void DressStripe(SpecialInMaking made, string ending, string ghostPicture)
    {
        var candy = made.Candy;
        if (made.IsGhost)
        {
            Board.GhostSweets.Count();
            GhostSweets.DressUp(candy, ghostPicture);
            ShowOwnPicture(candy, false);
            return;
        }

        candy.Name = candy.PlainName();
        if (Board.IsThemedColour(candy.Colour()))
        {
            SetPicture(candy, candy.Name + ending + "_T");
            ShowOwnPicture(candy, true);
            return;
        }

        SetPicture(candy, candy.Name + ending);
        AddLook(candy, "GamePlay/HV-Rocket", candy.Name + ending, ending == "_Stripe_Up" ? UprightLook : LyingLook);
    }

    private void DressWrapper(SpecialInMaking made)
    {
        bombContainer.AddOnce(made.Candy);
        if (made.IsGhost)
        {
            Board.GhostSweets.Count();
            Destroy(made.Candy.Find(BoardObject.Ghost));
            // It matches with the colour that it shows from now on.
            made.Candy.Name = made.Candy.PlainName();
        }

        AddLook(made.Candy, "GamePlay/3x3-Bomb", BoardObject.CandyName(made.Candy.Colour()) + "_Wrapper", WrapperLook);
    }

    private void DressColourBomb(SpecialInMaking made)
    {
        var candy = made.Candy;
        if (made.ByMove) Settings.SetInt("RainbowMadeBySwipe", 1);
        Mark(candy, Specials.ColourlessBomb, ",Chocolate");
        rainbowList.AddOnce(candy);
        ShowOwnPicture(candy, true);
        AddPart(candy, "Prefabs/GamePlay/rainbow_blast", Specials.BombBlast, new Vector3(0, 0, -0.1f));
        candy.GetOrAdd<highLightButterfly>().Enabled = true;
    }

    private void DressExtraTime(SceneObject candy)
    {
        AddNumber(candy, Board.TimesAndMoves.extraTime, 0.75f, new Vector3(0, 0, -0.1f), Color.Black).Name = ShownNumber;
        SetPicture(candy, candy.Name + "_Fish_Time");
    }

    internal void DressExtraMoves(SceneObject candy, string moves)
    {
        SetPicture(candy, candy.PlainName() + "_Fish_Moves");
        AddPart(candy, "Prefabs/GamePlay/extraMove", NumberGround, new Vector3(0.25f, -0.25f, -0.01f));
        AddNumber(candy, "+" + moves, 0.6f, new Vector3(0, 0, -0.02f), new Color(23 / 255f, 11 / 255f, 1 / 255f)).Name = ShownNumber;
    }

    /// <summary>Takes a row and a column at once.</summary>
    private void GeneratePlusPower(SceneObject Candy)
    {
        var shape = AddNumber(Candy, PowerType.TShape, 1, default, Color.White);
        shape.Name = "shape";
        shape.Require<TextView>().Enabled = false;
        if (Candy.IsKind(ObjectKind.Ghost))
        {
            Board.GhostSweets.Count();
            GhostSweets.DressUp(Candy, "goodies-stripe-p");
        }
        else
        {
            SetPicture(Candy, Candy.Name + "_Wrapper_Plus" + (Board.IsThemedColour(Candy.Colour()) ? "_T" : ""));
            ShowOwnPicture(Candy, true);
        }

        AddPoints(200);
    }

    /// <summary>A rocket square.</summary>
    /// <param name="candyNo">0 draws a colour of the level.</param>
    /// <param name="isfromRainbowMatch">A colour bomb made it: it fires a single rocket.</param>
    private void GenerateMoveFishObj(SceneObject Candy, int candyNo, bool isfromRainbowMatch)
    {
        var colour = candyNo == 0 ? Chance.Pick(Board.ColourBag.ColorComb) : candyNo;
        changeCandyColor(Candy, colour, false);
        ShowOwnPicture(Candy, false);
        var look = AddPart(Candy, (isfromRainbowMatch ? "Prefabs/GamePlay/SqmR_" : "Prefabs/GamePlay/Sqm_") + BoardObject.CandyName(colour)[^1],
            RocketLook, null);
        if (look != null)
        {
            look.LocalScale = Vector3.One;
            LiftForAMoment(look);
            if (isfromRainbowMatch) look.Tag = Rockets.SingleRocketTag;
        }

        Candy.SetKind(ObjectKind.RocketSquare);
        setCandyScale(Candy);
        AddPoints(250);
    }

    // ---- Shared ----

    /// <summary>A part that stands for the object's own picture.</summary>
    private void AddLook(SceneObject candy, string template, string picture, string ending)
    {
        ShowOwnPicture(candy, false);
        var look = AddPart(candy, template, candy.Name + ending, new Vector3(0, 0, -0.001f));
        if (look == null) return;
        look.LocalScale = Vector3.One;
        SetPicture(look.Find("Power"), picture);
        LiftForAMoment(look);
    }

    /// <summary>Whether a stripe or a wrapper is seen on it, though its own picture is hidden.</summary>
    internal static bool HasLook(SceneObject candy) => candy.Children.Any(part => Array.Exists(ColouredLooks, part.Name.EndsWith));

    /// <summary>An object that shows such a part has got another colour.</summary>
    internal static void RecolourLook(SceneObject candy, string picture)
    {
        foreach (var look in candy.Children)
        {
            if (Array.Find(ColouredLooks, look.Name.EndsWith) is not { } ending) continue;
            look.Name = candy.Name + ending;
            SetPicture(look.Find("Power"), picture);
        }
    }

    private void LiftForAMoment(SceneObject look)
    {
        look.SetLayer(AboveDarkness, withChildren: true);
        StartRoutine(Board.resetLayer(look, true));
    }

    /// <summary>A picture and a marker, with which nothing of its colour matches any more.</summary>
    private static void Mark(SceneObject candy, string picture, string marker)
    {
        SetPicture(candy, picture);
        candy.Name += marker;
    }
}
