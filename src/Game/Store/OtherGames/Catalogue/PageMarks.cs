using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows below the pages of a <see cref="CatalogueView"/> which of them is open: by a dot for each page, and by arrows
/// that are pale where no page follows.
/// </summary>
/// <param name="dots">The parent of the dots, with the hidden one that is copied.</param>
/// <param name="arrows">Null in a layout without arrows.</param>
internal sealed class PageMarks(SceneObject dots, SceneObject? arrows)
{
    /// <summary>0 until the pages have been made.</summary>
    private int pages;

    internal void Make(int pageCount, bool hidesSingleDot)
    {
        pages = pageCount;
        if (pages > 1 || !hidesSingleDot)
            AddDots();
        if (arrows != null)
            arrows.SetActive(pages > 1);
    }

    private void AddDots()
    {
        for (var i = 0; i < pages; i++)
        {
            var dot = dots.Require("Dummy").Copy(dots);
            dot.Name = DotName(i);
            dot.SetActive(true);
        }
    }

    private static string DotName(int page) => $"Page{page}";

    /// <param name="openPage">0 is the first.</param>
    /// <param name="here">The picture of the dot for the open page.</param>
    /// <param name="elsewhere">That of the other dots.</param>
    internal void MarkDots(int openPage, string here, string elsewhere)
    {
        for (var i = 0; i < pages; i++)
            if (dots.Find(DotName(i)) is { } dot)
                dot.Require<ImageView>().Sprite = i == openPage ? here : elsewhere;
    }

    /// <param name="openPage">0 is the first.</param>
    /// <param name="usable">The picture of an arrow that leads to a page.</param>
    /// <param name="pale">That of one that leads nowhere.</param>
    internal void MarkArrows(int openPage, string usable, string pale)
    {
        if (arrows == null)
            return;
        arrows.Require("Next/Image").Require<ImageView>().Sprite = openPage + 1 < pages ? usable : pale;
        arrows.Require("Previous/Image").Require<ImageView>().Sprite = openPage > 0 ? usable : pale;
    }
}
