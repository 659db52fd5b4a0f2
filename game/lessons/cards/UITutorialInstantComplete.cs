namespace Vantor.Game;

/// <summary>Lets the lesson go on at once while the card stays open.</summary>
public class UITutorialInstantComplete : UITutorialPart
{
    public override void Open(UITutorialData data)
    {
        if (data is UIData && data.key == key)
            GUIController.UITutorialNext();
    }

    public class UIData : UITutorialData;
}
