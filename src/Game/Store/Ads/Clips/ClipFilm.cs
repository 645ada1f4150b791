using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows a clip at any of its moments. Whoever plays it moves <see cref="Position"/>.</summary>
public sealed class ClipFilm : Component
{
    private const string Folder = "clips", Card = "Clips/Card-";
    private const float CardTime = 0.5f;

    /// <summary>The film with its words, and the room that it leaves above and below.</summary>
    private static readonly Vector2 Whole = new(720, 590);

    private const float Margin = 210, WideMargin = 120;

    /// <summary>What fills the film and, much larger and dimmed by the tone, the room around it.</summary>
    public ImageView? Scene, Surround, Tone;

    public TextView? Words;

    /// <summary>All that is scaled with the window, and where the actors stand.</summary>
    public SceneObject? ScaledRoot, ActorRoot;

    private readonly List<(ClipActor Actor, SceneObject Shown)> actors = [];
    private ClipScript? script;
    private SceneObject? card;
    private float position = -1;

    /// <summary>The names of the clips that come with the game.</summary>
    public static IReadOnlyList<string> Names =>
        [.. Directory.GetFiles(ContentFolder.At(Folder), "*.txt").Select(file => Path.GetFileNameWithoutExtension(file)!).Order(StringComparer.Ordinal)];

    public static ClipScript Load(string name) => ClipScript.Read(File.ReadAllText(Path.Combine(ContentFolder.At(Folder), name + ".txt")));

    /// <summary>Seconds from its beginning.</summary>
    public float Position
    {
        get => position;
        set
        {
            if (script is not null && value != position) Show(value);
        }
    }

    /// <summary>Throws a <see cref="FormatException"/> for a game that is not known here.</summary>
    public void Open(ClipScript clip)
    {
        if (!Templates.Exists(Card + clip.Game)) throw new FormatException($"no game is called {clip.Game}");
        foreach (var (_, shown) in actors) Destroy(shown);
        actors.Clear();
        (script, position) = (clip, -1);
        Scene!.Sprite = Surround!.Sprite = "scene-" + clip.Game;
        if (card != null) Destroy(card);
        card = Templates.Load(Card + clip.Game)!.Spawn(Scene.Object.Parent, active: false);
        Tone!.Color = card.Require<ImageView>().Color.WithAlpha(0.8f);
        foreach (var actor in clip.Actors)
        {
            var shown = new SceneObject("actor");
            shown.SetParent(ActorRoot, false);
            shown.AddRect().SizeDelta = actor.Measure;
            shown.Add<ImageView>().TakesTouches = false;
            actors.Add((actor, shown));
        }

        Fit(Object);
        Show(0);
    }

    protected override void OnEnable()
    {
        Object.AddRect().Resized += Fit;
        Fit(Object);
    }

    protected override void OnDisable() => Object.AddRect().Resized -= Fit;

    private void Fit(SceneObject whole)
    {
        if (whole.Rect is not { Size: { X: > 0, Y: > 0 } room } || ScaledRoot == null) return;
        var scale = MathF.Min(room.X / Whole.X, (room.Y - (room.X > room.Y ? WideMargin : Margin)) / Whole.Y);
        ScaledRoot.LocalScale = new Vector3(scale, scale, 1);
        // The scene covers all, whatever the window's shape.
        if (Surround!.NativeSize is { } size) Surround.Object.AddRect().SetSize(size * MathF.Max(room.X / size.X, room.Y / size.Y));
    }

    private void Show(float time)
    {
        foreach (var (at, name) in script!.Sounds)
            if (at > position && at <= time) Object.PlaySound(name);
        position = time;
        // The card shows its own hero, so the film's pictures fade out.
        var presence = 1 - Math.Clamp((time - ClipScript.CardAt) / CardTime, 0, 1);
        foreach (var (actor, shown) in actors)
        {
            shown.SetActive(time >= actor.From);
            if (time < actor.From) continue;
            var view = shown.Require<ImageView>();
            view.Sprite = actor.LookAt(time);
            view.Alpha = actor.Alpha.At(time).X * presence;
            shown.AnchoredPosition = actor.PlaceAt(time);
            shown.LocalAngle = actor.AngleAt(time);
            shown.LocalScale = new Vector3(actor.Size.At(time), 1);
        }

        var said = time < ClipScript.CardAt ? script.Words.FindLast(word => word.At <= time).Id ?? "" : "";
        Words!.Text = said.Length > 0 ? LocaleManager.Instance.GetText(said) : "";
        ShowCard(time - ClipScript.CardAt);
    }

    private void ShowCard(float time)
    {
        card!.SetActive(time > 0);
        if (time <= 0) return;
        card.Require<ImageView>().Alpha = 0.6f * MathF.Min(time / CardTime, 1);
        card.Require("rays").LocalAngle = time * 15;
        var hero = card.Require("hero");
        hero.AnchoredPosition = new Vector2(190, -20 - 420 * (1 - Eases.At(Ease.OutBack, time / CardTime)));
        hero.LocalAngle = MathF.Sin(time * 3) * 3;
        var size = Eases.At(Ease.OutBack, (time - 0.3f) / CardTime);
        card.Require("title").LocalScale = new Vector3(size, size, 1);
    }
}
