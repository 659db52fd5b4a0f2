namespace Vantor.SDK;

/// <summary>Canvases that are seen and catch the pointer in this mode. Their objects stay active, which is quicker to switch.</summary>
public class SwitchCanvas : ModeSwitcher.SwitchData<SwitchCanvas>
{
    [Stored] List<Canvas> linkedCanvases = [];

    readonly Dictionary<Canvas, CanvasPicker> _canvases = [];

    public SwitchCanvas() { }

    /// <summary>Adds a picker to each canvas that has none, because only canvases with a picker are switched.</summary>
    public SwitchCanvas(IEnumerable<Canvas> canvases)
    {
        linkedCanvases = [.. canvases];
        foreach (var canvas in linkedCanvases)
            if (canvas.SceneObject.Get<CanvasPicker>() == null)
                canvas.SceneObject.Add<CanvasPicker>();
    }

    public List<Canvas> Canvases => [.. Cache.Keys];
    public List<CanvasPicker> Raycasters => [.. Cache.Values];

    public override bool AlwaysUpdate => true;

    Dictionary<Canvas, CanvasPicker> Cache
    {
        get
        {
            if (_canvases.Count == 0)
                foreach (var canvas in linkedCanvases)
                    if (canvas != null && canvas.SceneObject.Get<CanvasPicker>() is { } picker)
                        _canvases[canvas] = picker;
            return _canvases;
        }
    }

    public override void Apply(bool _isDefault)
    {
        foreach (var (canvas, picker) in Cache)
            if (canvas != null && picker != null)
                canvas.Enabled = picker.Enabled = !_isDefault;
    }

    public override IEnumerable<SwitchCanvas> GetDefaults(IEnumerable<SwitchCanvas> _allData)
    {
        var all = new SwitchCanvas();
        foreach (var data in _allData)
            all.linkedCanvases.AddRange(data.Canvases);
        return [all];
    }

    public override bool Equals(SwitchCanvas other) => ReferenceEquals(this, other);
}
