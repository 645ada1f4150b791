using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lays out the board at the start of a level: places, candies, spares, sticks and the links between cells.</summary>
public partial class GameProcess
{
    private const string ThemeParticle = "Prefabs/GamePlay/theme_basic_candy";

    /// <summary>Where the next cell and its candy go, on the board.</summary>
    public float ObjectMovePosition_X, ObjectMovePosition_Y;

    /// <summary>Where spare candies wait.</summary>
    public static readonly Vector3 StockPosition = new(-3.8f, -5.4f, 0);

    /// <summary>The outlines of the count badges of colours 1 to 7.</summary>
    private static readonly Color[] BadgeOutlines =
    [
        Color.Parse("#095177"), Color.Parse("#852811"), Color.Parse("#802d11"), Color.Parse("#563d07"),
        Color.Parse("#035e03"), Color.Parse("#7c0e11"), Color.Parse("#76104b"),
    ];

    public static Color BadgeOutline(int colour) => BadgeOutlines[colour - 1];

    /// <summary>Puts the top left cell so that the grid is centred on the board.</summary>
    public void CalculatedFirstPoint(int _TotalColumnCount, int _TotalRowCount)
    {
        var size = GamePlay.instance!.ObjectBaseScale;
        ObjectMovePosition_X = -size * (_TotalColumnCount - 1) / 2;
        ObjectMovePosition_Y = size * (_TotalRowCount - 1) / 2;
        var mask = Object.Find("MaskObject");
        if (mask != null) mask.LocalPosition = mask.LocalPosition with { Y = ObjectMovePosition_Y - 0.86f };
    }

    /// <summary>The candy on the cell that is being placed.</summary>
    public SceneObject GenerateCandy(SceneObject? Candy, int CandyType, Vector3 CandyBaseScale, bool isWired)
    {
        var candy = MakeCandy(CandyType, _CandyRoot);
        candy.LocalPosition = new Vector3(ObjectMovePosition_X, ObjectMovePosition_Y, 0);
        candy.LocalScale = isWired ? new Vector3(0.85f, 0.85f, 1) : CandyBaseScale;
        generateBadge(candy);
        return candy;
    }

    /// <summary>A spare candy, asleep until something enters the board.</summary>
    public void GenerateGarbaseCandy(SceneObject? Candy, int CandyType, Vector3 CandyBaseScale, Vector3 StockCandyPosition) =>
        GamePlay.instance!.SpareSweets.Add(MakeSpare(CandyType, CandyBaseScale, StockCandyPosition));

    public void GenerateStaticCandy(SceneObject? Candy, int CandyType, Vector3 CandyBaseScale, Vector3 StockCandyPosition) =>
        GamePlay.instance!.SpareSweets.AddStatic(MakeSpare(CandyType, CandyBaseScale, StockCandyPosition));

    public SceneObject MakeSpare(int colour, Vector3 scale, Vector3 position)
    {
        var candy = MakeCandy(colour, _GarbaseRoot, active: false);
        candy.LocalScale = scale;
        candy.Position = position with { Z = -5 };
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

    /// <summary>Puts a stick on the edge between its cells.</summary>
    public void GenerateStick(StickManager sm)
    {
        if (sm._Stick == null) return;
        var first = sm._FirstBlock._Block.Position;
        var second = sm._SecondBlock._Block.Position;
        var across = MathF.Abs(first.X - second.X);
        var down = MathF.Abs(first.Y - second.Y);
        var upright = across > down;
        sm.setDirection(upright ? StickManager.Upright : StickManager.Lying);
        sm._Stick.Position = upright
            ? new Vector3(MathF.Min(first.X, second.X) + across / 2, first.Y, 0)
            : new Vector3(first.X, MathF.Min(first.Y, second.Y) + down / 2, 0);
        if (!upright) sm._Stick.LocalAngle = 90;
        sm._Stick.LocalPosition = sm._Stick.LocalPosition with { Z = -6 };
        sm._Stick.LocalScale = Vector3.One;
    }

    /// <summary>Links every cell to its neighbours, holes included.</summary>
    public void GetAdjacentJellys()
    {
        var board = GamePlay.instance!;
        foreach (var row in board.Grid.Rows)
        {
            foreach (var cell in row)
            {
                BlockManager? At(int down, int right) => board.Grid.CellAt(cell._RowID + down, cell._ColumnID + right);
                cell._LeftDownAdjacentBlock = At(1, -1);
                cell._RightDownAdjacentBlock = At(1, 1);
                cell._LeftUpperAdjacentBlock = At(-1, -1);
                cell._RightUpperAdjacentBlock = At(-1, 1);
                if (At(0, -1) is { } left) cell.initLeftAdjacentBlock(left);
                if (At(0, 1) is { } right) cell.initRightAdjacentBlock(right);
                if (At(1, 0) is { } below) cell.initDownAdjacentBlock(below);
                if (At(-1, 0) is { } above) cell.initUpAdjacentBlock(above);
            }
        }
    }

    private static SceneObject MakeCandy(int colour, SceneObject? parent, bool? active = null)
    {
        var name = BoardObject.CandyName(colour);
        var template = GamePlay.instance!.IsThemedColour(colour) ? name + "_T" : name;
        // A board without candies would be no board, so a missing template gives a bare one.
        var made = Templates.Load("Prefabs/GamePlay/" + template);
        var candy = made is null ? new SceneObject(name, parent) : made.Spawn(parent, active: active);
        candy.Name = name;
        candy.SetKind(ObjectKind.Candy);
        return candy;
    }

    private static bool HasThemeParticle(int colour) =>
        GamePlay.instance!.IsThemedColour(colour)
        && (UserProfile.CurrentTheme.Contains("Halloween") || UserProfile.CurrentTheme.Contains("Valentine"));
}
