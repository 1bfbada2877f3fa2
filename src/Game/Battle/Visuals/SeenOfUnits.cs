namespace Saltwing.Game;

/// <summary>The rules' objects know nothing of pictures and sounds. Whoever shows them finds here what belongs to them, under
/// the names that everybody uses.</summary>
public static class SeenOfUnits
{
    extension(PlayerPlaneCompentMgr rig)
    {
        public PlayerPlaneView View => rig.Get<PlayerPlaneView>()!;
        public MovePlayerCam zCam => rig.View.cameraTF.Get<MovePlayerCam>()!;
        public SceneObject cameraOffsetTF => rig.View.cameraOffsetTF;
        public SceneObject cameraAero => rig.View.cameraAero;
        public SceneObject camreaRot => rig.View.camreaRot;
        public SceneObject cameraTF => rig.View.cameraTF;
        public SoundSource planeAudioSource => rig.View.planeAudioSource;
    }
}
