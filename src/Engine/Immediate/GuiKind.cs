namespace Pelloria.Engine;

/// <summary>What a control is made of.</summary>
internal enum GuiKind
{
    Text,
    Picture,
    Button,
    Toggle,
    Field,
}
