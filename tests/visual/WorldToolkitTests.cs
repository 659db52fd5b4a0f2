namespace Cloverfold.Tests;

public class WorldToolkitTests
{
    static SceneObject Child(SceneObject parent, string name, Vector3 at, params Type[] components)
    {
        var child = new SceneObject(name, components);
        child.Transform.SetParent(parent.Transform, false);
        child.Transform.LocalPosition = at;
        return child;
    }

    static Camera MakeCamera(Vector3 euler)
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.SceneObject.Tag = "MainCamera";
        camera.Transform.Euler = euler;
        return camera;
    }

    [PlayTest]
    public void What_is_nearer_is_drawn_later()
    {
        MakeCamera(default);
        var house = new SceneObject("House", typeof(SpriteSorter));
        var near = Child(house, "Near", new(0, 0, -0.0035f), typeof(SpritePainter)).Get<SpritePainter>();
        Play.Frames(3);
        // An order that ends in a half is rounded to even.
        Assert.Equal(4, near.SortOrder);
        var far = Child(house, "Far", new(9, 9, 2), typeof(SpritePainter)).Get<SpritePainter>();
        Play.Frames(2);
        Assert.Equal(-2000, far.SortOrder);
    }

    [PlayTest]
    public void A_group_of_groups_ends_with_the_last_of_them()
    {
        MakeCamera(default);
        var yard = new SceneObject("Yard", typeof(SortingGroupSorter));
        var hen = Child(yard, "Hen", new(0, 0, -3), typeof(SortGroup));
        Play.Wait(1.2f);
        Assert.NotNull(yard.Get<SortGroup>());
        Assert.Equal(3000, hen.Get<SortGroup>().SortOrder);
        hen.Transform.SetParent(null, true);
        Play.Frames(1);
        Assert.Null(yard.Get<SortGroup>());
    }

    [PlayTest]
    public void A_swapped_material_finds_its_way_back()
    {
        Content.Open("table.yaml", """
            Materials:
              swaps:
                - Materials: [ ~, glow, grey ]
                - Materials: [ last, glow, grey-last ]
            """, "materials/glow.yaml", "!Material\nLook: additive\n", "materials/last.yaml", "!Material\nDrawnLast: true\n",
            "materials/grey.yaml", "!Material\nLook: grayscale\n", "materials/grey-last.yaml", "!Material\nLook: grayscale\n");
        AssetStore.Load<SceneObject>("table").Clone(null);
        Assert.Equal("", Content.Told);
        Material last = AssetStore.Load<Material>("materials/last"), glow = AssetStore.Load<Material>("materials/glow");
        object button = new(), plain = new();

        Assert.Equal(glow, Materials.Swap(button, last, SpriteMode.Additive));
        Assert.Equal(glow, Materials.Swap(plain, null, SpriteMode.Additive));
        Assert.Equal("grey-last", Materials.Swap(button, glow, SpriteMode.Additive, SpriteMode.Grayscale).ObjectName);
        Assert.Equal(last, Materials.Swap(button, glow, SpriteMode.Normal));
        Assert.Equal(Material.DefaultInterface, Materials.Swap(plain, glow, SpriteMode.Normal));
        // Forgotten by now, and no set has it as its normal one.
        Assert.Equal(glow, Materials.Swap(button, glow, SpriteMode.Normal));
    }

    [PlayTest]
    public void A_value_of_one_painter_leaves_others_alone()
    {
        Content.Open("lamp.yaml", """
            SpritePainter: {}
            components:
              - !ShaderBlockColor { meshRenderer: ., propertyName: _Color, enableValue: FF0000, disableValue: 00FF00 }
              - !ShaderBlockFloat { meshRenderer: ., propertyName: _Grayscale, enableValue: 1 }
              - !ShaderBlockInt { meshRenderer: ., propertyName: _Count, enableValue: 3 }
              - !ShaderBlockVector { meshRenderer: ., propertyName: _Wind, enableValue: 1 2 3 4 }
              - !ShaderBlockTexture { meshRenderer: ., propertyName: _Mask }
            """);
        var lamp = AssetStore.Load<SceneObject>("lamp").Clone(null);
        Assert.Equal("", Content.Told);
        foreach (var property in lamp.GetAll<ShaderBlockProperty>())
            property.Toggle(true);
        var block = lamp.Get<SpritePainter>().Block;
        Assert.True(block.TryGet(Material.PropertyId("_Color"), out Vector4 color) && block.TryGet(Material.PropertyId("_Grayscale"), out Vector4 _));
        Assert.Equal(new Vector4(1, 0, 0, 1), color);
        block.TryGet(Material.PropertyId("_Count"), out Vector4 count);
        block.TryGet(Material.PropertyId("_Wind"), out Vector4 wind);
        Assert.Equal((3, new Vector4(1, 2, 3, 4), true), (count.X, wind, block.TryGet(Material.PropertyId("_Mask"), out Texture _)));
        Assert.Equal(Color.White, Material.Default.Color);
        lamp.Get<ShaderBlockProperty>().Toggle(false);
        Assert.Equal(Color.Green, lamp.Get<ShaderBlockColor>().PropertyValue);
    }

    [PlayTest]
    [InlineData("", 2, 2, 0)]
    [InlineData("Flip: true, FlipWithScale: true", -2, 2, 0)]
    [InlineData("Flip: true", 2, 2, 180)]
    [InlineData("Vertical: true", 2, 4, 0)]
    public void A_billboard_faces_every_new_camera(string fields, float width, float height, float turned)
    {
        Content.Open("tree.yaml", $"place: {{ scale: 2 3 1 }}\nBillboard: {{ {fields} }}\n");
        var tree = AssetStore.Load<SceneObject>("tree").Clone(null);
        ExCamera.UpdateCamera(MakeCamera(new(60, 45, 0)));
        Assert.Equal(new Vector3(width, height, 1), tree.Transform.LocalScale.Round());
        Assert.Equal(45 + turned, tree.Transform.Euler.Y, 0.01f);
        Assert.Equal(fields.Contains("Vertical") ? 0 : turned > 0 ? 300 : 60, tree.Transform.Euler.X, 0.01f);
    }

    [PlayTest]
    public void Hits_follow_the_footprint()
    {
        var mill = new SceneObject("Mill", typeof(HitBox), typeof(Billboard));
        var info = new IEditableBounds.SizeInfo { Size = new(2, 1, 3), Root = mill.Transform, IsFlipped = true, RootFlip = IEditableBounds.RootFlipMode.Rotate };
        Assert.True(IEditableBounds.GotChildren(mill.Transform, mill.Get<Billboard>()));
        IEditableBounds.ApplyToChildren(info);
        Assert.Equal((new Vector3(3, 1, 2), new Vector3(0, 0.5f, 0)), (mill.Get<HitBox>().Size, mill.Get<HitBox>().Center));
        Assert.False(mill.Get<Billboard>().Flip);
        info.RootFlip = IEditableBounds.RootFlipMode.None;
        IEditableBounds.ApplyToChildren(info);
        Assert.Equal(2, mill.Get<HitBox>().Size.X);
        Assert.True(mill.Get<Billboard>().Flip);
    }

    [PlayTest]
    public void A_target_is_found_while_it_is_there()
    {
        Assert.Null(DynamicTarget.Find("well"));
        var well = new SceneObject("Well");
        well.SetActive(false);
        well.Add<DynamicTarget>().Name = "well";
        well.SetActive(true);
        Assert.Equal(well.Get<DynamicTarget>(), Assert.Single(DynamicTarget.Find("well")));
        well.SetActive(false);
        Assert.Empty(DynamicTarget.Find("well"));
    }

    [PlayTest]
    public void Things_keep_their_place_and_direction_or_follow_another()
    {
        var root = Written.Object("""
            children:
              Cart:
                place: { at: 1 0 0 }
                children:
                  Flag: { place: { at: 0 2 0 }, TransformReparent: { NewParent: Mast, TrackPosition: true } }
                  Sign: { place: { turn: 30 45 20 }, LookDownDetective: {} }
              Mast: {}
              Rope: { LookAtRealtime: { Target: Mast } }
              Door: { place: { at: 1 2 3, scale: 2 }, TransformResetter: { ResetPosition: true, ResetScale: true } }
            """);
        Transform At(string path) => root.Transform.Find(path);
        Play.Frames(2);
        At("Cart").Position = new(5, 0, 0);
        At("Cart").Euler = new(0, 90, 0);
        At("Mast").Position = new(0, 0, -4);
        Play.Frames(2);
        Assert.Equal(new Vector3(5, 2, 0), At("Mast/Flag").Position.Round());
        Assert.True(Vector3.Distance(new(30, 45, 0), At("Cart/Sign").Euler) < 0.01f);
        Assert.Equal((new Vector3(0, 0, -1), 4), (At("Rope").Forward.Round(), At("Rope").LocalScale.Z));

        var door = At("Door");
        (door.LocalPosition, door.LocalScale, door.LocalRotation) = (default, Vector3.One, Maths.FromEuler(new(0, 90, 0)));
        door.SceneObject.SetActive(false);
        door.SceneObject.SetActive(true);
        Assert.Equal((new Vector3(1, 2, 3), new Vector3(2), 90), (door.LocalPosition, door.LocalScale, MathF.Round(door.Euler.Y)));
    }

    [PlayTest(WithGameContent = true)]
    public void A_second_camera_and_pictures_follow_the_games_camera()
    {
        Valley.Open();
        var root = Written.Object("""
            OrthographicSizeSubscriber: { subCamera: Second }
            TransparencySortModeFeature: { sortMode: CustomAxis, sortAxis: 0 0 1 }
            CameraComponentToggler: { components: [ WorldToolkitTests.Noting ] }
            WorldToolkitTests.Noting: {}
            SpriteSetter: { sprites: [ A, B ] }
            SkeletonForceShader: { ReferenceMaterial: additive }
            children:
              Second: { Camera: { Enabled: false } }
              A: { SpritePainter: {}, AnimatableSortingOrder: {} }
              B: { SpritePainter: {} }
              Hen: { Puppet: {}, children: { Wing: { SpritePainter: {} } } }
            """);
        GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Close);
        Play.Wait(2);
        Assert.Equal(GameCamera.MainCamera.Size, root.Transform.Find("Second").SceneObject.Get<Camera>().Size);
        Assert.Equal(Vector3.UnitZ, GameCamera.MainCamera.SortAxis);

        root.Get<SpriteSetter>().Set(ItemDatabase.Get("egg").Icon);
        root.GetBelow<AnimatableSortingOrder>().sortingLayer = -3.9f;
        Play.Frames(2);
        var (a, b) = (root.Transform.Find("A").SceneObject.Get<SpritePainter>(), root.Transform.Find("B").SceneObject.Get<SpritePainter>());
        Assert.Equal(("egg", "egg", -3), (a.Sprite.ObjectName, b.Sprite.ObjectName, a.SortOrder));

        var (glow, feather) = (root.Get<SkeletonForceShader>(), root.GetBelow<Puppet>().SceneObject.GetBelow<SpritePainter>());
        Assert.Equal(glow.ReferenceMaterial.Look, feather.SharedMaterial.Look);
        glow.Enabled = false;
        Assert.True(feather.SharedMaterial == null || feather.SharedMaterial == Material.Default);

        GameCamera.Camera = root.Transform.Find("Second").SceneObject.Get<Camera>();
        Play.Frames(2);
        Assert.Equal(2, root.Get<Noting>().Times);
    }

    public class Noting : SceneComponent
    {
        public int Times;

        protected override void WhenEnabled() => Times++;
    }
}
