using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A page over the main menu that explains to new players what they are asked to agree to. The menu behind it appears
/// for those who accept all. Only other editions of the game have this page; here the map asks.
/// </summary>
public sealed class ConsentExplanation : Component
{
    /// <summary>
    /// Parts of the page: a button that leads to the terms, and the question itself, which is asked elsewhere.
    /// </summary>
    private const string TermsButton = "MainContent/btn_Terms",
        Question = "MainContent/Panel";

    public SceneObject? Page,
        Menu;

    public void Open()
    {
        if (Page == null)
            return;
        Page.ShowPart(TermsButton, isShown: true);
        Page.ShowPart(Question, isShown: false);
        Page.SetActive(true);
    }

    /// <summary>Players need the page only once.</summary>
    public void Remove()
    {
        if (Page != null)
            Destroy(Page);
    }

    public void ShowMenuIfAccepted()
    {
        var hasAcceptedAll = Settings.GetInt(ConsentController.AgreedToAllKey) == 1;
        if (Menu != null && hasAcceptedAll)
            Menu.SetActive(true);
    }
}
