/*
 * Sends requests for stages, tasks and the daily sign-in, and keeps the server's latest answer of
 * each kind. Requests go straight to TcpManager and return nothing; the answer arrives later
 * through a receive method, which only overwrites its field. No event is posted here, so code that
 * waits for a result has to look at the field itself. The fields start as empty messages, so a
 * reader cannot use a null check to learn whether an answer has come.
 */
namespace Saltwing.Game;

/// <summary>Stages, tasks and the daily sign-in.</summary>
public sealed partial class BasicGameProxy
{
    public void SendGameUserStage(MSG_QX_GAME_USER_STAGE request) => TcpManager.SendMsg(request);

    /// <summary>Nothing in the game calls it.</summary>
    public void SendGameUserGamelevel(MSG_QX_GAME_USER_GAMELEVEL request) => TcpManager.SendMsg(request);

    /// <summary>Nothing in the game calls it.</summary>
    public void SendGameGetTask(MSG_QX_GAME_GET_TASK request) => TcpManager.SendMsg(request);

    /// <summary>
    /// Takes no arguments and sends the message with its default values, so the caller cannot
    /// choose which day is signed.
    /// </summary>
    public void SendGameQiandao() => TcpManager.SendMsg(new MSG_QX_GAME_QIANDAO());

    public MSG_QX_GAME_DATA_STAGE_R _msg_qx_game_data_stage_r = new();
    public void ReceiveGameDataStage(MSG_QX_GAME_DATA_STAGE_R answer) => _msg_qx_game_data_stage_r = answer;

    public MSG_QX_GAME_USER_STAGE_R _msg_qx_game_user_stage_r = new();
    public void ReceiveGameUserStage(MSG_QX_GAME_USER_STAGE_R answer) => _msg_qx_game_user_stage_r = answer;

    public MSG_QX_GAME_DATA_USER_GAMELEVEL_R _msg_qx_game_data_user_gamelevel_r = new();
    public void ReceiveGameDataUserGamelevel(MSG_QX_GAME_DATA_USER_GAMELEVEL_R answer) => _msg_qx_game_data_user_gamelevel_r = answer;

    public MSG_QX_GAME_USER_GAMELEVEL_R _msg_qx_game_user_gamelevel_r = new();
    public void ReceiveGameUserGamelevel(MSG_QX_GAME_USER_GAMELEVEL_R answer) => _msg_qx_game_user_gamelevel_r = answer;

    /// <summary>
    /// Holds one message, not a collection by task: a second update replaces the first, unlike
    /// items, which ReceiveGameUpdateItem files by id.
    /// </summary>
    public MSG_QX_GAME_UPDATE_TASK_R _msg_qx_game_update_task_r = new();
    public void ReceiveGameUpdateTask(MSG_QX_GAME_UPDATE_TASK_R answer) => _msg_qx_game_update_task_r = answer;

    public MSG_QX_GAME_DELETE_TASK_R _msg_qx_game_delete_task_r = new();
    public void ReceiveGameDeleteTask(MSG_QX_GAME_DELETE_TASK_R answer) => _msg_qx_game_delete_task_r = answer;

    public MSG_QX_GAME_GET_TASK_R _msg_qx_game_get_task_r = new();
    public void ReceiveGameGetTask(MSG_QX_GAME_GET_TASK_R answer) => _msg_qx_game_get_task_r = answer;

    public MSG_QX_GAME_DB_DATA_QIANDAO_R _msg_qx_game_db_data_qiandao_r = new();
    public void ReceiveGameDbDataQiandao(MSG_QX_GAME_DB_DATA_QIANDAO_R answer) => _msg_qx_game_db_data_qiandao_r = answer;

    public MSG_QX_GAME_DATA_QIANDAO_R _msg_qx_game_data_qiandao_r = new();
    public void ReceiveGameDataQiandao(MSG_QX_GAME_DATA_QIANDAO_R answer) => _msg_qx_game_data_qiandao_r = answer;

    public MSG_QX_GAME_DATA_USER_QIANDAO_R _msg_qx_game_data_user_qiandao_r = new();
    public void ReceiveGameDataUserQiandao(MSG_QX_GAME_DATA_USER_QIANDAO_R answer) => _msg_qx_game_data_user_qiandao_r = answer;

    /// <summary>
    /// Stored without a call to Answering.Tell, so the result of a sign-in has to be read from this
    /// field.
    /// </summary>
    public MSG_QX_GAME_QIANDAO_R _msg_qx_game_qiandao_r = new();
    public void ReceiveGameQiandao(MSG_QX_GAME_QIANDAO_R answer) => _msg_qx_game_qiandao_r = answer;
}
