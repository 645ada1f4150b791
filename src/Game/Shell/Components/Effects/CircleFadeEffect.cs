using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Cuts a round hole into the middle of its picture, which is a plain ground. In place of the ground five pictures are
/// drawn: a square with the hole, and what is left of the ground on the four sides of that.
/// </summary>
public sealed class CircleFadeEffect : Component
{
    private const string HolePicture = "round-hole",
        PlainPicture = "";

    private float opening = -0.2f;

    /// <summary>The five pictures. They are made when the hole is drawn for the first time.</summary>
    private ImageView hole = null!,
        left = null!,
        right = null!,
        top = null!,
        bottom = null!;

    /// <summary>
    /// Width of the hole, as a share of the ground's diagonal: none up to 0, and at 1 nothing of the ground is left.
    /// </summary>
    public float Opening
    {
        get => opening;
        set
        {
            opening = value;
            if (Object.Rect is { } rect && Object.Get<ImageView>() is { } ground)
                Draw(rect.Size, ground);
        }
    }

    /// <summary>Draws what the template has set: before the first frame the size isn't known.</summary>
    protected override void OnStart() => Opening = opening;

    private void Draw(Vector2 size, ImageView ground)
    {
        ground.Enabled = false;
        AddPartsOnce();

        var width = size.Length() * Math.Clamp(opening, 0, 1);
        Place(hole, ground.Color, new Vector2(width), Vector2.Zero);

        // Left and right the ground keeps its height. Above and below the hole it is as wide as the hole.
        var side = new Vector2((size.X - width) / 2, size.Y);
        var wayToSide = new Vector2((width + side.X) / 2, 0);
        Place(left, ground.Color, side, -wayToSide);
        Place(right, ground.Color, side, wayToSide);

        var end = new Vector2(width, (size.Y - width) / 2);
        var wayToEnd = new Vector2(0, (width + end.Y) / 2);
        Place(top, ground.Color, end, wayToEnd);
        Place(bottom, ground.Color, end, -wayToEnd);
    }

    private void AddPartsOnce()
    {
        if (hole != null)
            return;
        hole = AddPart(HolePicture);
        left = AddPart(PlainPicture);
        right = AddPart(PlainPicture);
        top = AddPart(PlainPicture);
        bottom = AddPart(PlainPicture);
    }

    private ImageView AddPart(string picture)
    {
        var part = new SceneObject("hole", Object);
        part.GetOrAddRect();
        var view = part.Add<ImageView>();
        view.Sprite = picture;
        view.TakesTouches = false;
        return view;
    }

    /// <param name="place">Of the part's middle, from that of the ground.</param>
    private static void Place(ImageView part, Color color, Vector2 size, Vector2 place)
    {
        part.Color = color;
        part.Object.SetActive(size is { X: > 0, Y: > 0 });
        part.Object.Rect!.SetSize(size);
        part.Object.AnchoredPosition = place;
    }
}
