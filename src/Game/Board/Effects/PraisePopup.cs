using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A word that pops up over the board: praise for many matches in one move, or, in English, the notice that no move is
/// left. Whoever makes it sets the kind.
/// </summary>
public sealed class PraisePopup : Component
{
    /// <summary>Kinds of praise, the smallest first. Templates write them, too.</summary>
    internal const string Sweet = "sweet",
        Yummy = "yummy",
        Delicious = "delicious";

    /// <summary>The notice that no move is left.</summary>
    internal const string NoMoveLeft = "moves";

    private static readonly Vector2 NoticeSize = new(512, 200);

    public ImageView? WordImage;

    /// <summary>The words of each kind of praise, of which chance picks one.</summary>
    [Names(NameOf.Picture)]
    public List<string> SweetPictures = [],
        YummyPictures = [],
        DeliciousPictures = [];

    [Names(NameOf.Picture)]
    public string NoticePicture = "";

    public string PraiseKind = "";

    /// <summary>Shows a word over everything. Whoever calls removes it.</summary>
    /// <param name="kind">Such as <see cref="Sweet"/> or <see cref="NoMoveLeft"/>.</param>
    internal static SceneObject? Open(string kind)
    {
        var canvas = GameUIController.Instance.UICanvas;
        var word = Templates
            .Load("Prefabs/UIScreeens/satisfaction_text")
            ?.Spawn(canvas == null ? LevelScreen.Instance!.Object : canvas, active: false);
        if (word == null)
            return null;
        word.Require<PraisePopup>().PraiseKind = kind;
        word.LocalPosition = Vector3.Zero;
        word.Position = Board.PlayCentre with { Z = word.Position.Z };
        word.LocalScale = Vector3.One;
        word.SetActive(true);
        return word;
    }

    // Whoever has spawned it as shown can still set the kind.
    protected override void OnEnable() => CallLater(nameof(ShowWord), 0.1f);

    public void ShowWord()
    {
        if (PraiseKind == NoMoveLeft)
            ShowNotice();
        else
            ShowPraise();

        var animator = Object.Get<StateAnimator>();
        if (Object.ActiveInTree && animator != null)
            animator.SetTrigger("animate");
    }

    /// <summary>
    /// Small praise comes all the time, great praise seldom. So each kind shows more than the one before.
    /// </summary>
    private void ShowPraise()
    {
        List<string> words = PraiseKind switch
        {
            Sweet => SweetPictures,
            Yummy => YummyPictures,
            Delicious => DeliciousPictures,
            _ => [],
        };
        if (WordImage == null || words.Count == 0)
            return;
        Object.ShowPart("rays", PraiseKind is Yummy or Delicious);
        Object.ShowPart("stars", PraiseKind is Delicious);
        WordImage.Sprite = Chance.Pick(words);
        WordImage.SetNativeSize();
        DrawnWord.Refresh(WordImage);
    }

    private void ShowNotice()
    {
        if (WordImage == null)
            return;
        WordImage.Sprite = NoticePicture;
        if (WordImage.Object.Rect is { } rect)
            rect.SetSize(NoticeSize);
    }
}
