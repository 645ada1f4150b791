namespace Pelloria.Game;

/// <summary>The cycler in the scene "Languages".</summary>
public sealed class LanguageChangeHandler : LanguageCycler;
