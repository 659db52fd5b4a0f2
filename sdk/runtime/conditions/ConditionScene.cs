namespace Vantor.SDK;

/// <summary>True while the main scene is the one of that name.</summary>
public class ConditionScene : Condition
{
    public string SceneName = "";

    protected override void OnInit()
    {
        SceneData.OnInstanceMainChanged += Update;
        Update(SceneData.InstanceMain);
    }

    protected override void OnDeInit() => SceneData.OnInstanceMainChanged -= Update;

    void Update(SceneData _main) => IsTrue = _main != null && _main.SceneObject.Scene.Name == SceneName;
}
