using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Cuts a round hole into the middle of its picture, which is a plain ground.</summary>
public sealed class CircleFadeEffect : Component
{
    private float opening = -0.2f;

    /// <summary>
    /// Five pictures in place of the one: a square with the hole, and what is left of the ground to its left, right,
    /// above and below.
    /// </summary>
    private ImageView[] parts = [];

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
        if (parts.Length == 0)
            parts = [Make("round-hole"), Make(""), Make(""), Make(""), Make("")];
        ground.Enabled = false;
        foreach (var part in parts)
            part.Color = ground.Color;
        var hole = size.Length() * Math.Clamp(opening, 0, 1);
        var (beside, above) = ((size.X - hole) / 2, (size.Y - hole) / 2);
        Put(parts[0], new Vector2(hole), default);
        Put(parts[1], new Vector2(beside, size.Y), new Vector2(-(hole + beside) / 2, 0));
        Put(parts[2], new Vector2(beside, size.Y), new Vector2((hole + beside) / 2, 0));
        Put(parts[3], new Vector2(hole, above), new Vector2(0, (hole + above) / 2));
        Put(parts[4], new Vector2(hole, above), new Vector2(0, -(hole + above) / 2));
    }

    private ImageView Make(string picture)
    {
        var part = new SceneObject("hole", Object);
        part.AddRect();
        var view = part.Add<ImageView>();
        view.Sprite = picture;
        view.TakesTouches = false;
        return view;
    }

    private static void Put(ImageView part, Vector2 size, Vector2 place)
    {
        part.Object.SetActive(size is { X: > 0, Y: > 0 });
        part.Object.Rect!.SetSize(size);
        part.Object.AnchoredPosition = place;
    }
}
