namespace Vantor.Game;

/// <summary>What a lesson shows in the parts of <see cref="UITutorialController"/>. Each kind of part has a subclass.</summary>
public class UITutorialData
{
    [Description("all parts with this key get the record")]
    public string key = "";
}
