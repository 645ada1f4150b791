using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Draws an advertising clip at any of its moments. It does not run by itself: <see cref="ClipScreen"/> calls
/// <see cref="ShowAt"/> in every frame. At the end a card of the advertised game replaces the pictures.
/// </summary>
public sealed class ClipFilm : Component
{
    /// <summary>Where the clips lie in the content folder.</summary>
    private const string Folder = "clips";

    /// <summary>Size of the film and the words below it, before both are scaled to the window.</summary>
    private static readonly Vector2 FilmSize = new(720, 590);

    /// <summary>
    /// Height that stays free above and below the film together: in an upright window, and in a wide one.
    /// </summary>
    private const float UprightMargin = 210,
        WideMargin = 120;

    /// <summary>How much the picture around the film is covered with the card's colour.</summary>
    private const float ToneAlpha = 0.8f;

    /// <summary>
    /// Stands for a moment before the first picture, so that sounds at 0 seconds are still to come.
    /// </summary>
    private const float BeforeStart = -1;

    /// <summary>The background of the film.</summary>
    public ImageView? Scene;

    /// <summary>The same picture again, much larger, around the film.</summary>
    public ImageView? Surround;

    /// <summary>Dims <see cref="Surround"/>.</summary>
    public ImageView? Tone;

    public TextView? Words;

    /// <summary>The film with its words, which is scaled with the window.</summary>
    public SceneObject? ScaledRoot;

    /// <summary>Holds a picture for each actor.</summary>
    public SceneObject? ActorRoot;

    private ClipCast? cast;
    private ClipScript? script;
    private ClipCard? card;

    /// <summary>
    /// The moment that is shown, in seconds from the clip's beginning, or <see cref="BeforeStart"/>.
    /// </summary>
    private float shownTime = BeforeStart;

    /// <summary>The names of the clips that come with the game.</summary>
    public static IReadOnlyList<string> Names =>
        [
            .. Directory
                .GetFiles(ContentFolder.At(Folder), "*.txt")
                .Select(file => Path.GetFileNameWithoutExtension(file)!)
                .Order(StringComparer.Ordinal),
        ];

    public static ClipScript Load(string name) =>
        ClipScript.Read(File.ReadAllText(Path.Combine(ContentFolder.At(Folder), name + ".txt")));

    /// <summary>Replaces the clip. Throws a <see cref="FormatException"/> for a game that is not known here.</summary>
    public void Open(ClipScript clip)
    {
        if (!ClipCard.Exists(clip.Game))
            throw new FormatException($"no game is called {clip.Game}");
        script = clip;
        shownTime = BeforeStart;
        MakeScene(clip.Game);
        cast ??= new ClipCast(ActorRoot!);
        cast.SetActors(clip.Actors);
        FitInto(Object);
        ShowAt(0);
    }

    private void MakeScene(string game)
    {
        Scene!.Sprite = Surround!.Sprite = "scene-" + game;
        card?.Destroy();
        card = new ClipCard(game, Scene.Object.Parent);
        Tone!.Color = card.Color.WithAlpha(ToneAlpha);
    }

    protected override void OnEnable()
    {
        Object.GetOrAddRect().Resized += FitInto;
        FitInto(Object);
    }

    protected override void OnDisable() => Object.GetOrAddRect().Resized -= FitInto;

    /// <summary>Scales the film to the size of this component's object, which fills the window.</summary>
    private void FitInto(SceneObject window)
    {
        if (window.Rect is not { Size: { X: > 0, Y: > 0 } room } || ScaledRoot == null)
            return;
        var margin = room.X > room.Y ? WideMargin : UprightMargin;
        var scale = MathF.Min(room.X / FilmSize.X, (room.Y - margin) / FilmSize.Y);
        ScaledRoot.LocalScale = new Vector3(scale, scale, 1);

        if (Surround!.NativeSize is not { } pictureSize)
            return;
        var scaleToCoverWindow = MathF.Max(room.X / pictureSize.X, room.Y / pictureSize.Y);
        Surround.Object.GetOrAddRect().SetSize(pictureSize * scaleToCoverWindow);
    }

    /// <summary>
    /// Shows a moment of the clip, and plays the sounds since the one that was shown before. A jump back plays none.
    /// </summary>
    /// <param name="time">Seconds from the clip's beginning.</param>
    public void ShowAt(float time)
    {
        if (script is null || cast is null || card is null || time == shownTime)
            return;
        PlaySoundsUntil(time, script);
        shownTime = time;

        // The card shows its own hero, so the film's pictures fade out as the card appears.
        var cardProgress = Math.Clamp((time - ClipScript.CardAt) / ClipCard.FadeTime, 0, 1);
        cast.Show(time, alpha: 1 - cardProgress);
        Words!.Text = CaptionAt(time, script);
        card.Show(time - ClipScript.CardAt);
    }

    private void PlaySoundsUntil(float time, ClipScript clip)
    {
        foreach (var (at, name) in clip.Sounds)
            if (at > shownTime && at <= time)
                Object.PlaySound(name);
    }

    private static string CaptionAt(float time, ClipScript clip)
    {
        if (time >= ClipScript.CardAt)
            return "";
        var textId = clip.Captions.FindLast(caption => caption.At <= time).TextId ?? "";
        return textId.Length > 0 ? LocaleManager.Instance.GetText(textId) : "";
    }
}
