namespace Cloverfold.Tests;

/// <summary>The steps of a lesson that change what it has selected.</summary>
public class TargetStepTests
{
    static Transform View(string type) => Valley.Find(type).ViewGameObject.Transform;

    [PlayTest(WithGameContent = true)]
    public void Steps_place_and_turn_buildings_and_say_whether_they_can_be_tapped()
    {
        Valley.Open();
        var (barn, mailbox, place) = (Valley.Find("barn"), Valley.Find("mailbox"), Valley.Find("barn").Position);
        var lesson = Lessons.Begin("""
            !TutorialActionSetTarget { data: [ barn, mailbox ] }, !TutorialActionChangeState { NewState: STATIC }, !TutorialActionSetClickable {},
            !TutorialActionSetPosition { FirstEntityAsRoot: true, Position: 0 0 -6 }, wait for ever
            """);
        Assert.Equal((EntityState.STATIC, false), (mailbox.CurrentEntityState, mailbox.GetData<ComponentMapObjectData>().IsClickable));
        Assert.Equal((place, place - new Vector3(0, 0, 6)), (barn.ViewObjectWorldPosition, mailbox.ViewObjectWorldPosition));
        Assert.True(Map.Instance[mailbox.ViewObjectWorldPosition].Contains(mailbox.GetData<ComponentMapObjectData>().mapObject, true));
        lesson.Stop();
        Assert.True(mailbox.GetData<ComponentMapObjectData>().IsClickable);

        foreach (var (turn, forward) in new (string, Vector3)[]
            {
                ("SetRotation: SetOrientation, setOrientation: 0 90 0", Vector3.UnitX),
                ("addRotation: 0 90 0", -Vector3.UnitZ),
                ("SetRotation: LookAt, onlyY: true, lookAtPosition: -1000 500 0", -Vector3.UnitX),
            })
        {
            Lessons.Begin($"select barn, !TutorialConditionSetRotation {{ {turn} }}");
            Assert.True(Vector3.Distance(forward, View("barn").Forward) < 0.05f, $"{turn}: {View("barn").Forward}");
        }
    }

    [PlayTest(WithGameContent = true)]
    public void Steps_change_animations_sprites_and_texts()
    {
        Valley.Open();
        var axe = AssetStore.Load<SceneObject>("clearing/axe").Clone(null);
        axe.ObjectName = "Axe";
        var sign = Written.Object("rect: { size: 100 100 }\nText: { text: closed }");
        sign.ObjectName = "Sign";
        Lessons.Begin("""
            select object Axe, !TutorialActionBlockAnim { IsEnabled: false }, !TutorialActionSetAnimSpeed { Speed: 2 }, !TutorialActionSwapMaterials { Material: additive },
            select object Sign, !TutorialActionModifyText { Text: barn_full }
            """);
        var animator = axe.Get<Animator>();
        Assert.Equal((false, 2), (animator.Enabled, animator.Speed));
        Assert.Equal("additive", axe.GetBelow<SpritePainter>().SharedMaterial.ObjectName);
        Assert.Equal("There is too little room in the barn", sign.Get<Text>().text);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(true)]
    [InlineData(false)]
    public void A_building_plays_a_timeline_and_gets_its_own_back(bool hasPlayer)
    {
        Valley.Open();
        var view = View("barn");
        if (hasPlayer)
            view.SceneObject.Add<TimelinePlayer>().Bindings["Jump"] = view.SceneObject;
        var lesson = Lessons.Begin("""
            select barn, !TutorialActionPlayCutsceneAtTarget { Timeine: !Timeline { Tracks: [ !ClipTrack { Name: Jump,
              Clips: [ { Asset: !AnimTrackClip { Clip: !AnimClip { length: 1, move: 0 0 0 > 0 1 0 > 0 0 0 } } } ] } ] } }, wait for ever
            """);
        Play.Wait(0.5f);
        Assert.Equal(hasPlayer, lesson.Stage is TutorialActionPlayCutsceneAtTarget);
        Play.Wait(0.6f);
        Assert.IsType<TutorialActionPause>(lesson.Stage);
        Assert.True(!hasPlayer || view.SceneObject.Get<TimelinePlayer>().Asset == null);
    }

    [PlayTest(WithGameContent = true)]
    public void Steps_show_a_building_hide_the_pointers_vibrate_and_mute()
    {
        Valley.Open();
        var services = new List<string>();
        ServiceLog.Written += (_, text) => services.Add(text);
        var lesson = Lessons.Begin("""
            select mailbox, !TutorialActionVibrate {}, !TutorialActionSFX { MuteSFX: true }, !TutorialActionCameraShowObject {}, !NotingStage { id: shown, waits: true },
            !QuestActionsArrowsEnable { IsVisible: false }, arrow on it, !TutorialActionSFX {}, wait for ever
            """);
        Play.Wait(2);
        Assert.Equal((0, View("mailbox").SceneObject), (Sound.GetCategoryVolume("SFX"), ExShow.Shown));
        Assert.Single(SceneObject.All<FloatingElement>());
        Assert.Contains("50 ms", services);
        NotingStage.Find("shown").Finish();
        Play.Wait(0.5f);
        Assert.Equal(1, Sound.GetCategoryVolume("SFX"));
        Assert.Empty(SceneObject.All<FloatingElement>());
        lesson.Stop();
    }
}
