using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The first sweets, and spare ones. Each has its hidden count and its glitter.</summary>
public sealed partial class CellMaker
{
    private const string ThemeParticle = "Prefabs/GamePlay/theme_basic_candy";

    /// <summary>Where spare candies wait.</summary>
    public static readonly Vector3 StockPosition = new(-3.8f, -5.4f, 0);

    /// <summary>The outlines of the count badges of colours 1 to 7.</summary>
    private static readonly Color[] BadgeOutlines =
    [
        Color.Parse("#095177"), Color.Parse("#852811"), Color.Parse("#802d11"), Color.Parse("#563d07"),
        Color.Parse("#035e03"), Color.Parse("#7c0e11"), Color.Parse("#76104b"),
    ];

    public static Color BadgeOutline(int colour) => BadgeOutlines[colour - 1];

    /// <summary>The candy on the cell that is being placed.</summary>
    public SceneObject GenerateCandy(SceneObject? Candy, int CandyType, Vector3 CandyBaseScale, bool isWired)
    {
        var candy = MakeCandy(CandyType, GameProcess.instance!._CandyRoot);
        candy.LocalPosition = new Vector3(ObjectMovePosition_X, ObjectMovePosition_Y, 0);
        candy.LocalScale = isWired ? new Vector3(0.85f, 0.85f, 1) : CandyBaseScale;
        generateBadge(candy);
        return candy;
    }

    /// <summary>A spare candy, asleep until something enters the board.</summary>
    public void GenerateGarbaseCandy(SceneObject? Candy, int CandyType, Vector3 CandyBaseScale, Vector3 StockCandyPosition) =>
        Board.SpareSweets.Add(MakeSpare(CandyType, CandyBaseScale, StockCandyPosition));

    internal void GenerateStaticCandy(SceneObject? Candy, int CandyType, Vector3 CandyBaseScale, Vector3 StockCandyPosition) =>
        Board.SpareSweets.AddStatic(MakeSpare(CandyType, CandyBaseScale, StockCandyPosition));

    public SceneObject MakeSpare(int colour, Vector3 scale, Vector3 position)
    {
        var candy = MakeCandy(colour, GameProcess.instance!._GarbaseRoot, active: false);
        candy.LocalScale = scale;
        candy.Position = position with { Z = -5 };
        return candy;
    }

    private SceneObject MakeCandy(int colour, SceneObject? parent, bool? active = null)
    {
        var name = BoardObject.CandyName(colour);
        var template = Board.IsThemedColour(colour) ? name + "_T" : name;
        // A board without candies would be no board, so a missing template gives a bare one.
        var made = Templates.Load("Prefabs/GamePlay/" + template);
        var candy = made is null ? new SceneObject(name, parent) : made.Spawn(parent, active: active);
        candy.Name = name;
        candy.SetKind(ObjectKind.Candy);
        return candy;
    }

    /// <summary>Gives an object its hidden count and its hidden glitter. One that comes back from the pool has them.</summary>
    public void generateBadge(SceneObject Candy)
    {
        var picture = Candy.Get<SpriteView>();
        if (picture != null && Candy.IsKind(ObjectKind.Candy)) picture.Enabled = true;

        var badge = Candy.Find("candyCount");
        if (badge == null)
        {
            badge = Templates.Load("Prefabs/GamePlay/EasyFontContainer2")?.Spawn(Candy, active: false);
            if (badge == null) return;
            badge.Name = "candyCount";
            badge.LocalScale = new Vector3(0.4f, 0.4f, 1);
            badge.LocalPosition = new Vector3(0.25f, -0.2f, -0.02f);
        }

        badge.SetActive(false);
        var text = badge.Get<TextView>();
        if (text != null)
        {
            text.Text = "+0";
            if (Candy.Colour() is > 0 and var colour) text.OutlineColor = BadgeOutlines[colour - 1];
        }

        AddCandyParticle(Candy);
    }

    /// <summary>The glitter that a candy shows when it is cleared, in its present colour.</summary>
    public void AddCandyParticle(SceneObject Candy)
    {
        var path = HasThemeParticle(Candy.Colour())
            ? ThemeParticle
            : "Prefabs/GamePlay/ice basic-new-" + Candy.Colour().ToString(CultureInfo.InvariantCulture);
        var old = Candy.Find("CandyBasicParticle");
        if (old != null)
        {
            // The tag remembers what it was made from.
            if (old.Tag == path) return;
            Destroy(old);
        }

        var particle = Templates.Load(path)?.Spawn(Candy, active: false);
        if (particle == null) return;
        particle.Name = "CandyBasicParticle";
        particle.Tag = path;
        particle.LocalScale = Vector3.One;
        particle.LocalPosition = new Vector3(0, 0, -0.5f);
    }

    private bool HasThemeParticle(int colour) =>
        Board.IsThemedColour(colour)
        && (UserProfile.CurrentTheme.Contains("Halloween") || UserProfile.CurrentTheme.Contains("Valentine"));
}
