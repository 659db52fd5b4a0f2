namespace Vantor.SDK;

/// <summary>Lets one button show a panel and another one hide it.</summary>
public class UIPanelSwitchButton : SceneComponent
{
    [Stored] Button btnOn, btnOff;
    [Stored, Description("an IUIComponentPanel")] SceneComponent _panel;

    public IUIComponentPanel panel => _panel as IUIComponentPanel;

    protected override void WhenCreated()
    {
        if (panel == null)
            return;
        btnOn.Clicks.Add(panel.ShowPanel);
        btnOff.Clicks.Add(panel.HidePanel);
    }
}
