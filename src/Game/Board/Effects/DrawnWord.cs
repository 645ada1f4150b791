using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A picture of an English word. In other languages the word is written in its place, in the same colours. The name of
/// the picture is also the id of the text.
/// </summary>
public sealed class DrawnWord : Component
{
    private static readonly string[] Colours =
    [
        "#f2409a",
        "#f57c14",
        "#8b45ea",
        "#2b86ea",
        "#f7b500",
        "#3bab2e",
        "#e5262f",
    ];

    private SceneObject? written;

    protected override void OnEnable() => Show();

    /// <summary>A picture has changed: if it is such a word, it is written anew.</summary>
    internal static void Refresh(ImageView picture)
    {
        if (picture.Object.Get<DrawnWord>() is { } word)
            word.Show();
    }

    private void Show()
    {
        var picture = Object.Require<ImageView>();
        var word = LocaleManager.Instance.IsEnglish ? "" : LocaleManager.Instance.GetText(picture.Sprite);
        picture.Enabled = word.Length == 0;
        if (written != null)
            written.SetActive(word.Length > 0);
        if (word.Length == 0)
            return;
        if (written == null)
        {
            written = Templates.Load("Interface/WrittenWord")!.Spawn(Object);
            written.SetLayer(Object.Layer, withChildren: true);
        }

        foreach (var layer in written!.GetAllInChildren<TextView>())
            layer.Text = Coloured(word);
    }

    private static string Coloured(string word) =>
        string.Concat(
            word.Select((letter, at) => letter == ' ' ? " " : $"<color={Colours[at % Colours.Length]}>{letter}</color>")
        );
}
