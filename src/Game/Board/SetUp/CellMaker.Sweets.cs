using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The first sweets, and spare ones. Each has its hidden count and its glitter.</summary>
public sealed partial class CellMaker
{
    private const string ThemeParticle = "Prefabs/GamePlay/theme_basic_candy";

    /// <summary>Where spare sweets wait.</summary>
    public static readonly Vector3 SparePosition = new(-3.8f, -5.4f, 0);

    /// <summary>The outlines of the count badges of colours 1 to 7.</summary>
    private static readonly Color[] BadgeOutlines =
    [
        Color.Parse("#095177"), Color.Parse("#852811"), Color.Parse("#802d11"), Color.Parse("#563d07"),
        Color.Parse("#035e03"), Color.Parse("#7c0e11"), Color.Parse("#76104b"),
    ];

    public static Color BadgeOutline(int colour) => BadgeOutlines[colour - 1];

    /// <summary>The sweet on the cell that is being placed.</summary>
    public SceneObject MakeSweetForCell(int colour, Vector3 scale, bool isWired)
    {
        var sweet = MakeSweet(colour, LevelController.Instance!.PieceRoot);
        sweet.LocalPosition = new Vector3(nextCellX, nextCellY, 0);
        sweet.LocalScale = isWired ? new Vector3(0.85f, 0.85f, 1) : scale;
        AddHiddenParts(sweet);
        return sweet;
    }

    /// <summary>A spare sweet, asleep until something enters the board.</summary>
    public void AddSpare(int colour, Vector3 scale, Vector3 position) =>
        Board.SpareSweets.Add(MakeSpare(colour, scale, position));

    internal void AddStaticSpare(int colour, Vector3 scale, Vector3 position) =>
        Board.SpareSweets.AddStatic(MakeSpare(colour, scale, position));

    public SceneObject MakeSpare(int colour, Vector3 scale, Vector3 position)
    {
        var piece = MakeSweet(colour, LevelController.Instance!.SpareRoot, active: false);
        piece.LocalScale = scale;
        piece.Position = position with { Z = -5 };
        return piece;
    }

    private SceneObject MakeSweet(int colour, SceneObject? parent, bool? active = null)
    {
        var name = PieceNames.SweetName(colour);
        var template = Board.IsThemedColour(colour) ? name + "_T" : name;
        // A board without sweets would be no board, so a missing template gives a bare one.
        var made = Templates.Load("Prefabs/GamePlay/" + template);
        var piece = made is null ? new SceneObject(name, parent) : made.Spawn(parent, active: active);
        piece.Name = name;
        piece.SetKind(PieceKind.Sweet);
        return piece;
    }

    /// <summary>Gives an object its hidden count and its hidden glitter. One that comes back from the pool has them.</summary>
    public void AddHiddenParts(SceneObject piece)
    {
        var picture = piece.Get<SpriteView>();
        if (picture != null && piece.IsKind(PieceKind.Sweet)) picture.Enabled = true;

        var badge = piece.Find("candyCount");
        if (badge == null)
        {
            badge = Templates.Load("Prefabs/GamePlay/EasyFontContainer2")?.Spawn(piece, active: false);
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
            if (piece.Colour() is > 0 and var colour) text.OutlineColor = BadgeOutlines[colour - 1];
        }

        AddSplash(piece);
    }

    /// <summary>The glitter that a sweet shows when it is cleared, in its present colour.</summary>
    public void AddSplash(SceneObject piece)
    {
        var path = HasThemeParticle(piece.Colour())
            ? ThemeParticle
            : "Prefabs/GamePlay/ice basic-new-" + piece.Colour().ToString(CultureInfo.InvariantCulture);
        var old = piece.Find("CandyBasicParticle");
        if (old != null)
        {
            // The tag remembers what it was made from.
            if (old.Tag == path) return;
            Destroy(old);
        }

        var particle = Templates.Load(path)?.Spawn(piece, active: false);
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
