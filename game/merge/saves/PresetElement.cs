/*
 * Holds the stored record of one starting piece: its entry, an optional decorator entry, its cell
 * and its lock flag. The public properties only read these values, and
 * PresetElementUtils.GetElement builds the actual piece from them.
 */
namespace Vantor.Game;

/// <summary>A piece that a new board starts with.</summary>
public class PresetElement
{
    [Stored] ElementData elementData;
    [Stored, Description("the box or bubble around it, if any")] ElementData _decorator;
    [Stored, Description("column and row, from the upper left")] Int2 position;
    [Stored, Description("false makes it a locked piece")] bool enable = true;

    public PresetElement() { }

    public PresetElement(Int2 position, ElementData elementData, ElementData decorator, bool enable) =>
        (this.position, this.elementData, _decorator, this.enable) = (position, elementData, decorator, enable);

    public Int2 Position => position;
    public ElementData ElementData => elementData;
    public ElementData Decorator => _decorator;
    public bool Enable => enable;
}
