namespace Saltwing.Battle;

public sealed class MapCtl_Stroy_13 : StoryMission;
