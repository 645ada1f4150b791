using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A page on the map that explains what new players are asked to agree to. For other editions: no template of this one
/// has it, and nobody calls these methods.
/// </summary>
public sealed class ConsentExplanation : Component
{
    public SceneObject? Page,
        MainMenuContent;

    public void Open()
    {
        if (Page == null)
            return;
        Page.ShowPart("MainContent/btn_Terms", true);
        Page.ShowPart("MainContent/Panel", false);
        Page.SetActive(true);
    }

    public void RemovePage()
    {
        if (Page != null)
            Destroy(Page);
    }

    public void ShowMainMenu()
    {
        if (MainMenuContent != null && Settings.GetInt(ConsentController.AgreedToAllKey) == 1)
            MainMenuContent.SetActive(true);
    }
}
