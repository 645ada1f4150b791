using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Draws an advertising clip at any of its moments. It does not run by itself: <see cref="ClipScreen"/> moves
/// <see cref="Position"/> on. At the end a card of the advertised game replaces the pictures.
/// </summary>
public sealed class ClipFilm : Component
{
    /// <summary>Where the clips lie in the content folder.</summary>
    private const string Folder = "clips";

    /// <summary>The template of a game's card, without the game's name.</summary>
    private const string Card = "Clips/Card-";

    /// <summary>Seconds in which the card appears.</summary>
    private const float CardTime = 0.5f;

    /// <summary>Where the advertised game's hero stands on the card, and how far below that it comes from.</summary>
    private const float HeroX = 190,
        HeroY = -20,
        HeroRise = 420;

    /// <summary>Seconds after which the card's title pops up.</summary>
    private const float TitleDelay = 0.3f;

    /// <summary>Size of the film with its words, before it is scaled to the window.</summary>
    private static readonly Vector2 Whole = new(720, 590);

    /// <summary>Height that stays free above and below the film: in an upright window, and in a wide one.</summary>
    private const float Margin = 210,
        WideMargin = 120;

    /// <summary>The background of the film.</summary>
    public ImageView? Scene;

    /// <summary>The same picture again, much larger, around the film; and the colour that dims it.</summary>
    public ImageView? Surround,
        Tone;

    public TextView? Words;

    /// <summary>The film with its words, which is scaled with the window.</summary>
    public SceneObject? ScaledRoot;

    /// <summary>Holds a picture for each actor.</summary>
    public SceneObject? ActorRoot;

    private readonly List<(ClipActor Actor, SceneObject Shown)> actors = [];
    private ClipScript? script;
    private SceneObject? card;

    /// <summary>Seconds from the clip's beginning; -1 before anything has been shown.</summary>
    private float position = -1;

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

    /// <summary>Seconds from its beginning.</summary>
    public float Position
    {
        get => position;
        set
        {
            if (script is not null && value != position)
                Show(value);
        }
    }

    /// <summary>Replaces the clip. Throws a <see cref="FormatException"/> for a game that is not known here.</summary>
    public void Open(ClipScript clip)
    {
        if (!Templates.Exists(Card + clip.Game))
            throw new FormatException($"no game is called {clip.Game}");
        (script, position) = (clip, -1);
        MakeScene(clip.Game);
        MakeActors(clip.Actors);
        Fit(Object);
        Show(0);
    }

    private void MakeScene(string game)
    {
        Scene!.Sprite = Surround!.Sprite = "scene-" + game;
        if (card != null)
            Destroy(card);
        card = Templates.Load(Card + game)!.Spawn(Scene.Object.Parent, active: false);
        Tone!.Color = card.Require<ImageView>().Color.WithAlpha(0.8f);
    }

    private void MakeActors(List<ClipActor> newActors)
    {
        foreach (var (_, shown) in actors)
            Destroy(shown);
        actors.Clear();
        foreach (var actor in newActors)
        {
            var shown = new SceneObject("actor");
            shown.SetParent(ActorRoot, false);
            shown.AddRect().SizeDelta = actor.Measure;
            shown.Add<ImageView>().TakesTouches = false;
            actors.Add((actor, shown));
        }
    }

    protected override void OnEnable()
    {
        Object.AddRect().Resized += Fit;
        Fit(Object);
    }

    protected override void OnDisable() => Object.AddRect().Resized -= Fit;

    private void Fit(SceneObject whole)
    {
        if (whole.Rect is not { Size: { X: > 0, Y: > 0 } room } || ScaledRoot == null)
            return;
        var scale = MathF.Min(room.X / Whole.X, (room.Y - (room.X > room.Y ? WideMargin : Margin)) / Whole.Y);
        ScaledRoot.LocalScale = new Vector3(scale, scale, 1);
        // The scene covers all, whatever the window's shape.
        if (Surround!.NativeSize is { } size)
            Surround.Object.AddRect().SetSize(size * MathF.Max(room.X / size.X, room.Y / size.Y));
    }

    private void Show(float time)
    {
        PlaySoundsUntil(time);
        position = time;
        ShowActors(time);
        Words!.Text = WordsAt(time);
        ShowCard(time - ClipScript.CardAt);
    }

    private void PlaySoundsUntil(float time)
    {
        foreach (var (at, name) in script!.Sounds)
            if (at > position && at <= time)
                Object.PlaySound(name);
    }

    private void ShowActors(float time)
    {
        // The card shows its own hero, so the film's pictures fade out.
        var presence = 1 - Math.Clamp((time - ClipScript.CardAt) / CardTime, 0, 1);
        foreach (var (actor, shown) in actors)
        {
            shown.SetActive(time >= actor.From);
            if (time < actor.From)
                continue;
            var view = shown.Require<ImageView>();
            view.Sprite = actor.LookAt(time);
            view.Alpha = actor.Alpha.At(time).X * presence;
            shown.AnchoredPosition = actor.PlaceAt(time);
            shown.LocalAngle = actor.AngleAt(time);
            shown.LocalScale = new Vector3(actor.Size.At(time), 1);
        }
    }

    private string WordsAt(float time)
    {
        if (time >= ClipScript.CardAt)
            return "";
        var textId = script!.Words.FindLast(word => word.At <= time).Id ?? "";
        return textId.Length > 0 ? LocaleManager.Instance.GetText(textId) : "";
    }

    /// <summary>
    /// The card darkens the film, its rays turn, its hero rises from below and sways, and then its title pops up.
    /// </summary>
    /// <param name="time">Seconds since the card has come; below 0 before that.</param>
    private void ShowCard(float time)
    {
        card!.SetActive(time > 0);
        if (time <= 0)
            return;
        card.Require<ImageView>().Alpha = 0.6f * MathF.Min(time / CardTime, 1);
        card.Require("rays").LocalAngle = time * 15;
        var hero = card.Require("hero");
        hero.AnchoredPosition = new Vector2(HeroX, HeroY - (HeroRise * (1 - Eases.At(Ease.OutBack, time / CardTime))));
        hero.LocalAngle = MathF.Sin(time * 3) * 3;
        var size = Eases.At(Ease.OutBack, (time - TitleDelay) / CardTime);
        card.Require("title").LocalScale = new Vector3(size, size, 1);
    }
}
