namespace Nookery.Game;

/// <summary>The build's rule that the menus can draw every VIP room.</summary>
sealed class EveryVipRoomHasItsArt : IContentRule
{
    public IEnumerable<Problem> Check() =>
        from room in Content.Find<VipLevelConfig>("records/VipLevelConfig")?.vipConfigs ?? []
        let key = VipRooms.ArtKey(room.id)
        where Content.Find<VipLevelInfoSO>(key) is null
        select new Problem($"{key}.xml", 1, $"the VIP room {room.id} needs a VipLevelInfoSO here");
}
