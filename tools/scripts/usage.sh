# Shared by the commands: the comment at their top says how to call them. It is printed for --help, and after a mistake.
usage() { sed -n -e 1d -e '/^#/!q' -e 's/^# //p' "$0"; }
slip() { usage >&2; exit 2; }
case " $* " in *" --help "*) usage; exit ;; esac
