namespace Vantor.SDK;

/// <summary>Switches some components off and on again at the end of a frame in which the game's camera was replaced.</summary>
public class CameraComponentToggler : SceneComponent
{
    [Stored] SceneComponent[] components = [];

    Coroutine routine;

    protected override void WhenEnabled() => GameCamera.OnBeforeChangedCamera += OnCameraChanged;

    protected override void WhenDisabled()
    {
        GameCamera.OnBeforeChangedCamera -= OnCameraChanged;
        this.StopCoroutine(ref routine);
    }

    void OnCameraChanged(Camera previous, Camera next) => this.StartCoroutine(Toggle(), ref routine);

    IEnumerator Toggle()
    {
        yield return Yield.FrameEnd;
        var disabledComponents = Array.FindAll(components, static component => component != null && component.Enabled);
        foreach (var component in disabledComponents)
            component.Enabled = false;
        for (var i = disabledComponents.Length - 1; i >= 0; i--)
            disabledComponents[i].Enabled = true;
    }
}
