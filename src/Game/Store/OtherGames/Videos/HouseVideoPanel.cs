using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The panel below a film about one of the maker's other games: icon and name of the game, and a button that leads to
/// it. It slides in from below as the film begins.
/// </summary>
public sealed class HouseVideoPanel : Component
{
    /// <summary>Seconds in which the panel slides in.</summary>
    private const float SlideTime = 1;

    /// <summary>As in the template.</summary>
    private const float Height = 112;

    /// <summary>A window that is so much wider than high has room for the game's name in full size.</summary>
    private const float AspectForFullName = 1.5f;

    /// <summary>In narrower windows the name shrinks to this share of its size at most.</summary>
    private const float SmallestName = 0.6f;

    public ImageView? Icon;

    public TextView? GameName;

    public SceneObject? PlayButton;

    internal void ShowGame(HouseVideo video)
    {
        Icon!.Sprite = video.IconPicture;
        GameName!.Text = video.GameName;
        SetButtonSize(1);
    }

    /// <param name="filmTime">Seconds since the film has begun.</param>
    internal void MoveTo(float filmTime)
    {
        var hiddenPart = 1 - MathF.Min(filmTime / SlideTime, 1);
        Object.AnchoredPosition = new Vector2(0, -Height * hiddenPart);
        var nameSize = Math.Clamp(Stage.Current.View.Aspect / AspectForFullName, SmallestName, 1);
        GameName!.Object.LocalScale = new Vector3(nameSize);
    }

    internal void SetButtonSize(float size) => PlayButton!.LocalScale = new Vector3(size, size, 1);
}
